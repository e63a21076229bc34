/*
 * Answers a few fixed requests on the loopback address, once a page has asked for the server to
 * start. Start and stop share the one variable that holds the listening server, and both run
 * through `shown`, which turns their failures into an error box.
 */
import { createServer, type Server } from 'node:http'
import { dialog } from 'electron'
import { answer } from './channels'

const answers: Record<string, string> = {
  'GET /message': '这条信息来自内置服务器',
  'POST /message': '已收到，这条信息来自内置服务器',
}

const failures: Record<string, string> = {
  EACCES: '权限不足内置服务器启动失败，请使用管理员权限运行。',
  EADDRINUSE: '内置服务器端口已被占用，请检查。',
}

/** A small server for programs on this machine. Pages start and stop it. */
export function registerLocalServer(port: number) {
  // Set only once a server listens. A start that fails leaves the earlier server here, so it can
  // still be stopped.
  let running: Server | undefined

  const start = () =>
    new Promise<string>((resolve, reject) => {
      const server = createServer(({ method = '', url = '' }, response) => {
        // The query is dropped: 'GET /message?x=1' finds 'GET /message'. Whatever isn't in the
        // table gets an empty 404.
        const text = answers[`${method} ${url.split('?')[0]!}`]
        response.writeHead(text ? 200 : 404, { 'content-type': 'text/plain; charset=utf-8' }).end(text)
      })
      server.once('error', reject)
      server.listen(port, '127.0.0.1', () => {
        running = server
        resolve('服务端运行中')
      })
    })

  const stop = () =>
    new Promise<1>((resolve) => {
      // Thrown inside the promise's executor, so it arrives as a rejection.
      if (!running) throw new Error('服务端尚未开启')
      running.close(() => resolve(1))
      // Cleared at once and not in the callback, which may come after a new start has set its own
      // server here.
      running = undefined
    })

  answer('statr-server', () => shown(start))
  answer('stop-server', () => shown(stop))
}

/** A failure is shown to the user here; the asking page gets no answer. */
async function shown<T>(work: () => Promise<T>) {
  try {
    return await work()
  } catch (error) {
    const { code = '', message } = error as NodeJS.ErrnoException
    dialog.showErrorBox('错误', failures[code] ?? message)
    return undefined
  }
}
