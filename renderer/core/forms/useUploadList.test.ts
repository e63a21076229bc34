import { createApp, effectScope, reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { type UploadEntry, useUploadList } from './useUploadList'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))

test('each upload changes its own entry, wherever that stands, and none that was removed', async () => {
  const entries = reactive<UploadEntry[]>([{ uid: 1, url: 'stored.png' }])
  const ends: Record<string, (url?: string) => void> = {}
  const ended = vi.fn()
  const store = vi.fn((file: File, progress: (share: number) => void) => {
    progress(0.419)
    return new Promise<{ url: string }>((done, fail) => {
      ends[file.name] = (url) => (url ? done({ url }) : fail(new Error('refused')))
    })
  })
  const uploads = createApp({}).runWithContext(() =>
    effectScope().run(() => useUploadList({ entries: () => entries, store, ended })),
  )!
  const running = ['a', 'b', 'c'].map((name) => uploads.add(new File([], name)))
  expect(entries.map(({ percentages }) => percentages)).toEqual([undefined, 41, 41, 41])

  entries.reverse()
  uploads.remove(entries.find(({ name }) => name === 'c'))
  ends.c!('c.png')
  ends.a!('a.png')
  await Promise.all([running[0], running[2]])
  expect(uploads.busy.value).toBe(true)
  ends.b!()
  await running[1]
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '上传失败')
  expect(uploads.busy.value).toBe(false)
  expect(entries.map(({ url }) => url)).toEqual(['a.png', 'stored.png'])
  expect(ended).toHaveBeenCalledTimes(3)
})
