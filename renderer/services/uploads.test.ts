// @vitest-environment jsdom
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { recordingServices } from '@/core/testing/recordingServices'
import { uploadTo } from './uploads'

vi.mock('@/core/prompts')

let services: Awaited<ReturnType<typeof recordingServices>>
/**
 * The callback below reads this at the time of a request, so a test must assign it before it
 * uploads.
 */
let answer: object
beforeAll(async () => {
  services = await recordingServices(() => ({ body: answer }))
  window.desktop = { endpoints: services.endpoints } as DesktopBridge
})
afterAll(() => services.close())

// Each row holds the target, the path, what the reply adds to code 200, the expected file, and the
// form fields in the order uploadTo appends them.
test.each([
  ['mall', '/common/common/upload/file', { result: 'a.png' }, { url: 'a.png' }, ['file']],
  ['chat', '/api/uploadFile', { result: 'a.png' }, { url: 'a.png' }, ['type', 'file']],
  [
    'front',
    '/api/front/upload/image',
    { data: { url: 'a.mp4', fieldName: 'a.jpg' } },
    { url: 'a.mp4', cover: 'a.jpg' },
    ['multipart'],
  ],
] as const)('a file for %s goes to %s', async (target, path, stored, file, fields) => {
  answer = { code: 200, ...stored }
  // A bare text gives cover as undefined, which toEqual treats like a missing key.
  await expect(uploadTo(target, new File(['x'], 'a.png'))).resolves.toEqual(file)
  const call = services.calls.at(-1)!
  expect(call.path).toBe(path)
  // The space before name keeps the filename of a part from matching.
  expect([...call.body.matchAll(/ name="(\w+)"/g)].map(([, name]) => name)).toEqual(fields)
})

test('a refused file, or one that got no address, is a failure', async () => {
  answer = { code: 500, message: 'too large' }
  await expect(uploadTo('mall', new File(['x'], 'a.png'))).rejects.toThrow('操作失败')
  // Code 200 passes as an answer, so here the error comes from uploadTo's own check of the url.
  answer = { code: 200, result: '' }
  await expect(uploadTo('mall', new File(['x'], 'a.png'))).rejects.toThrow('no file')
})
