import { createApp, effectScope, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { useOneFile } from './useOneFile'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))

test('the file picked last stays, whichever arrives last, and none comes back once it was cleared', async () => {
  const url = ref('stored.png')
  const ends: Record<string, (url?: string) => void> = {}
  const store = (file: Blob) =>
    new Promise<{ url: string }>((done, fail) => {
      ends[(file as File).name] = (url) => (url ? done({ url }) : fail(new Error('refused')))
    })
  const field = createApp({}).runWithContext(() => effectScope().run(() => useOneFile({ url, store })))!
  const pick = (...names: string[]) => field.take(names.map((name) => new File([], name)))

  const first = pick('large')
  const second = pick('a', 'b')
  ends.b!('b.png')
  ends.a!()
  await second
  ends.large!('large.png')
  await first
  expect([url.value, field.percent.value]).toEqual(['b.png', undefined])
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '上传失败')

  const third = pick('c')
  field.clear()
  ends.c!('c.png')
  await third
  expect(url.value).toBe('')
})
