import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

/** What a server can get wrong about ranges. */
export type Fault =
  | 'ignores ranges'
  | 'sends too little'
  | 'cuts connections'
  | 'sends another range'
  | 'sends another file'
  | 'tells no length'
  | 'refuses'

/** A server with one file, which can misbehave and remembers the ranges it was asked for. */
export async function serveOneFile(content: Buffer) {
  const remote = { content, etag: '"1"', fault: undefined as Fault | undefined, ranges: [] as string[], address: '' }
  const server = createServer((request, response) => {
    const { content, etag, fault } = remote
    const length = { 'content-length': content.length }
    const whole = () => response.writeHead(200, length).end(content)
    const cut = () => response.write(content.subarray(0, 2), () => response.destroy())
    if (request.method === 'HEAD')
      return response.writeHead(200, { etag, ...(fault !== 'tells no length' && length) }).end()
    const { range } = request.headers
    if (!range) return fault === 'cuts connections' ? response.writeHead(200, length) && cut() : whole()

    remote.ranges.push(range)
    const [start = 0, end = 0] = range.match(/\d+/g)?.map(Number) ?? []
    const body = content.subarray(start, end + 1)
    const part = (from = start, headers = {}) =>
      response.writeHead(206, { etag, 'content-range': `bytes ${from}-${end}/${content.length}`, ...headers })
    if (fault === 'ignores ranges') return whole()
    // The first range always arrives, so that a failed run leaves something to go on from.
    if (!fault || start === 0) return part().end(body)
    if (fault === 'sends too little') return part().end(body.subarray(1))
    if (fault === 'sends another range') return part(start + 1).end(body)
    if (fault === 'sends another file') return part(start, { etag: '"2"' }).end(body)
    if (fault === 'refuses') return response.writeHead(503).end()
    part(start, { 'content-length': body.length })
    return cut()
  })
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  remote.address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/sucai/a.zip`
  return { remote, close: () => server.close() }
}
