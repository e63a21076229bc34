/*
 * Drives the local server through its two channels as a page would, with real connections.
 * Electron's error box and the channel registry are replaced by a list and a map, so the test can
 * call the handlers and read what the user would have seen.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test, vi } from 'vitest'
import { registerLocalServer } from './localServer'

const state = vi.hoisted(() => ({ answers: new Map<string, () => Promise<unknown>>(), boxes: [] as string[] }))
vi.mock('electron', () => ({ dialog: { showErrorBox: (...texts: string[]) => state.boxes.push(texts.join(': ')) } }))
vi.mock('./channels', () => ({
  answer: (channel: string, reply: () => Promise<unknown>) => state.answers.set(channel, reply),
}))
const ask = (channel: string) => state.answers.get(channel)!()

test('the server starts, answers, stops and starts again; failures are shown', async () => {
  // Holds a port that the system chose, so that the first start below must fail. Closing it later
  // frees the same port for the real server.
  const other = createServer()
  const port = await new Promise<number>((resolve) =>
    other.listen(0, '127.0.0.1', () => resolve((other.address() as AddressInfo).port)),
  )
  registerLocalServer(port)
  // Nothing runs yet: the failure goes to a box and the page gets undefined.
  expect(await ask('stop-server')).toBeUndefined()
  expect(await ask('statr-server')).toBeUndefined()
  await new Promise((resolve) => other.close(resolve))

  expect(await ask('statr-server')).toBe('服务端运行中')
  // The running server outlives a second start, which finds the port in use.
  expect(await ask('statr-server')).toBeUndefined()
  for (const method of ['GET', 'POST'])
    expect(await (await fetch(`http://127.0.0.1:${port}/message`, { method })).text()).toMatch(/来自内置服务器$/)
  expect((await fetch(`http://127.0.0.1:${port}/other`)).status).toBe(404)
  // In one breath.
  expect(await Promise.all([ask('stop-server'), ask('statr-server')])).toEqual([1, '服务端运行中'])
  // Reaches the server of the second start, so the stop before it hasn't cleared the new one.
  expect(await ask('stop-server')).toBe(1)

  // In order: the stop with nothing running, the start on the foreign port, and the start on the
  // server's own port.
  const inUse = '错误: 内置服务器端口已被占用，请检查。'
  expect(state.boxes).toEqual(['错误: 服务端尚未开启', inUse, inUse])
})
