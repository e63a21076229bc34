import { once } from 'node:events'
import { createServer, type IncomingHttpHeaders } from 'node:http'
import type { AddressInfo } from 'node:net'
import { endpointRecord } from '#contract/endpoints'
import settings from '../../../settings.json'

interface ReceivedCall {
  method: string
  path: string
  /** A name that stands several times holds its values joined by commas. */
  query: Record<string, string>
  headers: IncomingHttpHeaders
  body: string
}

interface Answer {
  status?: number
  body: unknown
}

/** Stands for all services at once: keeps every call that arrives and answers as it is told. */
export async function recordingServices(answer: (call: ReceivedCall) => Answer | Promise<Answer>) {
  const calls: ReceivedCall[] = []
  const server = createServer(async (request, response) => {
    const cors = {
      'Access-Control-Allow-Origin': '*',
      'Access-Control-Allow-Methods': '*',
      'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '*',
      'Access-Control-Expose-Headers': '*',
    }
    if (request.method === 'OPTIONS') return response.writeHead(204, cors).end()
    const url = new URL(request.url!, 'http://services')
    const call = {
      method: request.method!,
      path: url.pathname,
      query: Object.fromEntries(
        [...url.searchParams.keys()].map((name) => [name, url.searchParams.getAll(name).join()]),
      ),
      headers: request.headers,
      body: (await request.toArray()).join(''),
    }
    calls.push(call)
    const { status = 200, body } = await answer(call)
    return response.writeHead(status, { ...cors, 'Content-Type': 'application/json' }).end(JSON.stringify(body))
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const here = JSON.parse(JSON.stringify(settings).replaceAll(/http:[^"/]*\/\/[^"/]*/g, address))
  const endpoints = endpointRecord(here, { version: '0', is_test: '0' })
  return { calls, endpoints, close: () => server.close() }
}
