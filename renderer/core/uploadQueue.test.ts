import { expect, test, vi } from 'vitest'
import { bus } from './bus'
import { endRunningCalls } from './request'
import { CalledOff } from './response'
import { uploadQueue } from './uploadQueue'

test('three files go at a time to a service; what was cancelled, or whose sender signs out, leaves the queue', async () => {
  const sendInTurn = uploadQueue()
  const begun: string[] = []
  const ends: Record<string, () => void> = {}
  const cancel = new AbortController()
  const send = (name: string, signal?: AbortSignal) =>
    sendInTurn(() => {
      begun.push(name)
      return new Promise<string>((done) => (ends[name] = () => done(name)))
    }, signal).catch(() => `${name} left`)
  const sent = ['a', 'b', 'c', 'd', 'e', 'f'].map((name) => send(name, name === 'd' ? cancel.signal : undefined))
  expect(begun).toEqual(['a', 'b', 'c'])
  expect(await uploadQueue()(async () => 'to another service')).toBe('to another service')
  cancel.abort()
  ends.b!()
  expect([await sent[1], await sent[3]]).toEqual(['b', 'd left'])
  expect(begun).toEqual(['a', 'b', 'c', 'e'])
  endRunningCalls()
  for (const name of ['a', 'c', 'e']) ends[name]!()
  expect(await Promise.all(sent)).toEqual(['a', 'b', 'c', 'd left', 'e', 'f left'])
  const next = ['g', 'h', 'i', 'j'].map((name) => send(name))
  expect(begun.slice(4)).toEqual(['g', 'h', 'i'])
  ends.g!()
  await next[0]
  expect(begun.at(-1)).toBe('j')
})

test('what a lost sign-in has stopped is sent again when its user is back, and not for anybody else', async () => {
  const send = vi.fn(
    (signal: AbortSignal) =>
      new Promise<string>((done, fail) => {
        if (send.mock.calls.length === 2) done('stored')
        signal.addEventListener('abort', () => fail(signal.reason as Error))
      }),
  )
  const sendInTurn = uploadQueue()
  const sent = sendInTurn(send)
  endRunningCalls({ goesOn: true })
  await new Promise((done) => setTimeout(done))
  expect(send).toHaveBeenCalledOnce()
  bus.emit('signedInAgain')
  expect(await sent).toBe('stored')

  const late = sendInTurn(send)
  endRunningCalls({ goesOn: true })
  await new Promise((done) => setTimeout(done))
  endRunningCalls()
  bus.emit('signedInAgain')
  await expect(late).rejects.toThrow(CalledOff)
  expect(send).toHaveBeenCalledTimes(3)
})
