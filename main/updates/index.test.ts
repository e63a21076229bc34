/*
 * Checks that windows asking during a hot update share the one that runs. The update is replaced
 * by one that waits for `end`, and messages are gathered with the page they went to.
 */
import { expect, test, vi } from 'vitest'
import type { HotUpdateStatus } from '#contract/system'
import { registerUpdates } from '.'
import { hotUpdate } from './hotUpdate'

const channels = vi.hoisted(() => new Map<string, (payload: undefined, page: unknown) => unknown>())
const told = vi.hoisted(() => [] as unknown[][])
vi.mock('../channels', () => ({
  answer: (channel: string, reply: () => unknown) => channels.set(channel, reply),
  tell: (page: unknown, _channel: string, { status }: HotUpdateStatus) => told.push([page, status]),
}))
// `Object` can be called with `new` and gives a plain object, which is enough to set properties
// on.
vi.mock('electron-updater', () => ({ DebUpdater: Object, MacUpdater: Object, NsisUpdater: Object }))
vi.mock('./fullUpdate')
vi.mock('./hotUpdate')

test('every window that asked for the hot update hears how it ends', async () => {
  let end = () => {}
  vi.mocked(hotUpdate).mockImplementation(async (_settings, _version, _places, tell) => {
    tell({ status: 'downloading', message: '' })
    await new Promise<void>((done) => (end = done))
    tell({ status: 'finished', message: '' })
  })
  registerUpdates()
  const ask = (page: string) => channels.get('hot-update')!(undefined, page)
  // `child` asks after `downloading` was told, so it hears only the end.
  for (const page of ['main', 'child']) ask(page)
  end()
  await vi.waitFor(() => expect(told).toHaveLength(3))
  expect(told).toEqual([
    ['main', 'downloading'],
    ['main', 'finished'],
    ['child', 'finished'],
  ])
  // The waiting pages are cleared just after the last status. Asking before that would join the
  // old update instead of starting a second.
  await new Promise(setImmediate)
  ask('child')
  expect(hotUpdate).toHaveBeenCalledTimes(2)
})
