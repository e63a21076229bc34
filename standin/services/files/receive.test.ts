import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import { devNull } from 'node:os'
import { expect, onTestFinished, test } from 'vitest'
import { receiveForm } from './receive'

test('who uploads hears of it when the disk takes nothing', async () => {
  // Nothing can be put below a file.
  const refused = (request: IncomingMessage) => receiveForm(request, devNull).catch((error: Error) => error.message)
  const server = createServer(async (request, response) => response.end(await refused(request)))
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  onTestFinished(() => server.close() && undefined)

  const body = new FormData()
  body.append('file', new Blob([Buffer.alloc(5_000_000)]), 'a.zip')
  const answer = await fetch(`http://127.0.0.1:${(server.address() as AddressInfo).port}`, { method: 'POST', body })
  expect(await answer.text()).toBe('服务器无法保存文件')
})
