/*
 * Drives the upload of a single file through a store whose answers the test releases by file name,
 * in an order of its own. Picks are replaced while they are under way, by later files, by clearing
 * or by another address. The old answers come in only afterwards, to show that they change neither
 * the address nor the progress.
 */
import { createApp, effectScope, nextTick, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import { toast } from '@/core/prompts'
import { useOneFile } from './useOneFile'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))

test('the file picked last stays, whichever arrives last, and none comes back once it was cleared or replaced by hand', async () => {
  const url = ref('stored.png')
  const ends: Record<string, (url?: string) => void> = {}
  const signals: Record<string, AbortSignal> = {}
  const store = (file: Blob, _progress: unknown, signal: AbortSignal) =>
    new Promise<{ url: string }>((done, fail) => {
      signals[(file as File).name] = signal
      ends[(file as File).name] = (url) => (url ? done({ url }) : fail(new Error('refused')))
    })
  const field = createApp({}).runWithContext(() => effectScope().run(() => useOneFile({ url, store })))!
  const pick = (...names: string[]) => field.take(names.map((name) => new File([], name)))

  // A `File` made without a type skips the image check, so `store` has run and `ends` is filled
  // before `pick` returns.
  const first = pick('large')
  const second = pick('a', 'b')
  ends.b!('b.png')
  ends.a!()
  await second
  expect([signals.large, signals.b].map((signal) => signal!.aborted)).toEqual([true, false])
  ends.large!('large.png')
  await first
  expect([url.value, field.percent.value]).toEqual(['b.png', undefined])
  expect(toast).toHaveBeenCalledExactlyOnceWith('error', '上传失败')

  const others: [string, () => void][] = [
    ['', field.clear],
    ['typed.png', () => (url.value = 'typed.png')],
  ]
  for (const [left, replace] of others) {
    const third = pick('c')
    replace()
    // The watcher on `url` runs only with the next flush: `clear` aborts at once, a typed address
    // not before this.
    await nextTick()
    expect([signals.c!.aborted, field.percent.value]).toEqual([true, undefined])
    ends.c!('c.png')
    await third
    expect(url.value).toBe(left)
  }
})
