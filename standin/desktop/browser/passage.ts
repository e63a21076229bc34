import { createServer, type IncomingMessage, request as ask, type ServerResponse } from 'node:http'
import { type AddressInfo, connect } from 'node:net'
import { pipeline } from 'node:stream'
import { session } from '../downloads/session'
import { pageServer } from '../pages/server'

/**
 * What the browser asks other hosts for goes through here, where the main process may change headers as on the desktop.
 * Gives the switches that lead the browser here. What is encrypted passes unseen, and so do sockets.
 */
export async function openPassage() {
  // A connection that rests stays: a busy browser would send its next call just when it is being closed.
  const server = createServer({ keepAliveTimeout: 0 }, (incoming, outgoing) => void pass(incoming, outgoing))
  server.on('connect', ({ url }, browser, head) => {
    const { hostname, port } = new URL(`http://${url}`)
    const host = connect(Number(port || 80), hostname, () => {
      browser.write('HTTP/1.1 200 OK\r\n\r\n')
      host.write(head)
      pipeline(browser, host, browser, () => {})
    })
    host.on('error', () => browser.destroy())
    browser.on('error', () => host.destroy())
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address() as AddressInfo
  return [`--proxy-server=127.0.0.1:${port}`, `--proxy-bypass-list=<-loopback>;${pageServer.host}`]
}

async function pass(incoming: IncomingMessage, outgoing: ServerResponse) {
  const { url = '', method = '', headers, rawHeaders } = incoming
  const isOfPage = pageServer.isOwn(headers.referer ?? '')
  const asked = { url, method, initiatorOrigin: isOfPage ? pageServer.pageOrigin : undefined }
  const sent = Object.fromEntries(pairs(rawHeaders))
  if (isOfPage) {
    // Pages of such a scheme tell nobody where they are.
    delete sent.Referer
    if (sent.Origin && sent.Origin !== 'null') sent.Origin = pageServer.pageOrigin
  }
  const { requestHeaders = sent } = await session.defaultSession.sending({ ...asked, requestHeaders: sent })

  const request = ask(url, { method, headers: requestHeaders, agent: false })
  request.on('error', () => incoming.destroy())
  outgoing.on('close', () => request.destroy())
  pipeline(incoming, request, () => {})
  request.on('response', async (answer) => {
    const received: Record<string, string[]> = {}
    for (const [name, value] of pairs(answer.rawHeaders)) (received[name] ??= []).push(value)
    const change = await session.defaultSession.received({ ...asked, responseHeaders: received })
    const told = Object.entries(change.responseHeaders ?? received)
      .filter(([name]) => !/^(connection|keep-alive)$/i.test(name))
      // The browser knows the page by another origin.
      .map(([name, value]) => [name, String(value) === pageServer.pageOrigin ? headers.origin : value])
    outgoing.writeHead(Number(change.statusLine?.split(' ')[1] ?? answer.statusCode), Object.fromEntries(told))
    // The browser quietly repeats a call whose answer breaks off before anything of it has come.
    outgoing.flushHeaders()
    pipeline(answer, outgoing, () => {})
  })
}

/** Names, as they were written, with their values. */
const pairs = (list: string[]) =>
  list.flatMap((name, index) => (index % 2 ? [] : [[name, list[index + 1] ?? ''] as const]))
