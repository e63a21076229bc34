import { expect, test, vi } from 'vitest'
import { passes } from '@/core/forms/checkFile'
import { toast } from '@/core/prompts'
import { uploadKinds } from './uploadKinds'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))

const limit = 50 * 1024 * 1024
test.each([
  ['attachmentList', 'PLAN.DWG', '', 1, undefined],
  ['attachmentList', 'notes.txt', '', 1, '不支持的文件类型: .txt'],
  ['attachmentList', 'README', '', 1, '不支持的文件类型: readme'],
  ['attachmentList', 'a.zip', '', limit, '文件大小不能超过50MB!'],
  ['attachmentList', 'a.zip', '', limit - 1, undefined],
  ['picList', 'a.pdf', 'application/pdf', 1, '只能上传图片或视频文件！'],
  ['picList', 'a.mp4', 'video/mp4', limit, '文件大小不能超过50MB!'],
  ['picList', 'a.mp4', 'video/mp4', 1, undefined],
] as const)('%s takes %s (%s, %i bytes) or says why not', (list, name, type, size, refusal) => {
  const file = { name, type, size } as File
  vi.mocked(toast).mockClear()
  passes(file, uploadKinds[list].checks)
  expect(vi.mocked(toast).mock.calls).toEqual(refusal ? [['error', refusal]] : [])
})
