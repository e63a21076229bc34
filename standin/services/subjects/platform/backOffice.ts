import { html } from 'hono/html'
import type { App } from '../../http/app'
import { phonePage } from '../../http/phonePage'
import type { World } from '../../world'
import { roleKind } from '../account/roles'

/** The back office's own site, as far as it greets whoever comes with a token, and sends others to its sign-in. */
export function serveBackOffice(app: App, { tokens, users }: World) {
  app.get('/login', async (c) => {
    const user = users.get((await tokens.read('admin', c.req.query('token'))) ?? 0)
    const greeting = user ? `${user.realName}（${roleKind(user.role).name}），欢迎回来` : '请登录'
    return c.html(
      phonePage(
        '后台系统',
        html`<h1>后台系统</h1>
          <p>${greeting}</p>`,
      ),
    )
  })
}
