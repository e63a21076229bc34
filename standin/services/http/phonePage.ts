import { html } from 'hono/html'

export type Markup = ReturnType<typeof html>

/** A page of the mobile app, as its users see it who have scanned a code. Here any browser may open it. */
export const phonePage = (title: string, content: Markup) =>
  html`<!doctype html>
    <html lang="zh">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body {
          max-width: 360px;
          margin: 5vh auto;
          padding: 0 12px;
          font:
            16px/1.6 'PingFang SC',
            'Microsoft YaHei',
            sans-serif;
          text-align: center;
        }
        strong {
          display: block;
          font-size: 40px;
        }
        button {
          width: 100%;
          height: 48px;
          margin-top: 16px;
          border: 0;
          border-radius: 8px;
          font-size: 17px;
        }
        [value='pay'] {
          background: #07a94d;
          color: #fff;
        }
        li {
          display: flex;
          gap: 12px;
          align-items: center;
          padding: 8px 0;
          text-align: left;
        }
        li span {
          flex: 1;
        }
        ul {
          margin: 16px 0;
          padding: 0;
        }
        img {
          width: 56px;
          height: 56px;
          border-radius: 8px;
        }
        input {
          width: 96px;
          height: 36px;
          font-size: 16px;
        }
      </style>
      ${content}
    </html>`
