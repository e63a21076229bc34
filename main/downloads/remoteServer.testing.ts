/*
 * Serves one buffer over HTTP on this computer and breaks the rules in the way that `fault` names.
 * The returned `remote` is shared with the handler, which reads it anew for each request, so a
 * test can change content, version or fault between two requests. HEAD gets headers alone, while
 * GET is noted in `ranges` and answered with the whole or a part.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { gzipSync } from 'node:zlib'

/** What a server can get wrong. */
export type Fault =
  | 'ignores ranges'
  | 'sends too little'
  | 'cuts connections'
  | 'sends another range'
  | 'names no range'
  | 'sends another file'
  | 'replaces the file'
  | 'tells no length'
  | 'tells another length'
  | 'tells an absurd length'
  | 'refuses'
  | 'leads nowhere'
  | 'falls silent'
  | 'never answers'

/** Gives a server with such a fault up soon. Others are waited for, since a busy computer makes them slow. */
export const patienceWith = (fault?: Fault) => (fault === 'falls silent' || fault === 'never answers' ? 100 : 60_000)

/** A server with one file, which can misbehave and remembers the ranges it was asked for. */
export async function serveOneFile(content: Buffer) {
  const remote = {
    content,
    /** The version's name, if the server has one. */
    etag: '"1"' as string | undefined,
    modified: undefined as Date | undefined,
    fault: undefined as Fault | undefined,
    /** Sent as it is stored, whatever was asked for. */
    encoding: undefined as string | undefined,
    ranges: [] as string[],
    address: '',
  }
  const server = createServer((request, response) => {
    // The first GET still gets the old bytes. The next request, even a HEAD, finds them reversed
    // under a new name, and clearing the fault keeps them from being reversed again.
    if (remote.fault === 'replaces the file' && remote.ranges.length)
      Object.assign(remote, { content: Buffer.from(remote.content.toReversed()), etag: '"2"', fault: undefined })
    const { etag, modified, fault, encoding } = remote
    // The length told below is that of the compressed bytes.
    const content = /gzip/i.test(encoding ?? '') ? gzipSync(remote.content) : remote.content
    if (modified) response.setHeader('last-modified', modified.toUTCString())
    const facts = { ...(etag && { etag }), ...(encoding && { 'content-encoding': encoding }) }
    const length = { 'content-length': content.length }
    const whole = () => response.writeHead(200, { ...facts, ...length }).end(content)
    const cut = () => response.write(content.subarray(0, 2), () => response.destroy())
    if (fault === 'never answers') return undefined
    if (fault === 'leads nowhere') return response.writeHead(302, { location: 'http://[nowhere' }).end()
    if (request.method === 'HEAD') {
      // For 1000 bytes the first fault tells 999. Other faults find nothing here and keep the true
      // length.
      const told = { 'tells another length': content.length - 1, 'tells an absurd length': 1e14 }[fault as string]
      if (told) length['content-length'] = told
      return response.writeHead(200, { ...facts, ...(fault !== 'tells no length' && length) }).end()
    }
    const { range, 'if-range': wanted } = request.headers
    remote.ranges.push(range ?? 'all')
    // As If-Range demands, a client that holds another version gets the whole file instead of a
    // part.
    if (!range || (wanted && wanted !== etag)) {
      if (fault !== 'cuts connections' && fault !== 'falls silent') return whole()
      response.writeHead(200, { ...facts, ...length })
      return fault === 'falls silent' ? response.write(content.subarray(0, 2)) : cut()
    }

    // "bytes=500-999" gives 500 and 999. The end is included, hence the + 1 for subarray, which
    // makes 500 bytes.
    const [start = 0, end = 0] = range.match(/\d+/g)?.map(Number) ?? []
    const body = content.subarray(start, end + 1)
    const part = (from = start, headers = {}) =>
      response.writeHead(206, { ...facts, 'content-range': `bytes ${from}-${end}/${content.length}`, ...headers })
    if (fault === 'ignores ranges') return whole()
    // The first range always arrives, so that a failed run leaves something to go on from.
    if (!fault || start === 0) return part().end(body)
    // No content-length is sent, so the answer ends in good order and only counting shows the
    // missing byte.
    if (fault === 'sends too little') return part().end(body.subarray(1))
    // Asked for 500-999, it claims 501-999 but sends the bytes from 500 on.
    if (fault === 'sends another range') return part(start + 1).end(body)
    if (fault === 'names no range') return response.writeHead(206, facts).end(content.subarray(0, body.length))
    if (fault === 'sends another file') return part(start, { etag: '"2"' }).end(body)
    if (fault === 'refuses') return response.writeHead(503).end()
    // The full length is promised before two bytes are sent, so the client knows that more should
    // come.
    part(start, { 'content-length': body.length })
    return fault === 'falls silent' ? response.write(body.subarray(0, 2)) : cut()
  })
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  remote.address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/sucai/a.zip`
  return {
    remote,
    close() {
      server.close()
      // Answers left hanging by a silent fault would otherwise keep the server from closing.
      server.closeAllConnections()
    },
  }
}
