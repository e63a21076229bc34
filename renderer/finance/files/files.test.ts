/*
 * Checks how joined files are split and named, in which order they are saved, and what the user is
 * told about a workbook. The saving code itself runs; only the desktop's `request`, the toasts and
 * the veil are replaced, so the tests look at what reaches the desktop and the user.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { DesktopBridge } from '#contract/bridge'
import { toast } from '@/core/prompts'
import { RequestFailure } from '@/core/response'
import { saveWorkbook } from './exports'
import { filesOf, saveInTurn } from './joinedFiles'

vi.mock('@/core/prompts', () => ({ toast: vi.fn() }))
// The veil is reduced to running its work and handing on the result or the failure.
vi.mock('@/core/underVeil', () => ({ underVeil: (_: string, work: () => Promise<unknown>) => work() }))

const request = vi.fn<(channel: string, file: { url: string; filename: string }) => Promise<unknown>>()
beforeEach(() => {
  vi.stubGlobal('window', {
    desktop: { request, endpoints: { production: { article: 'https://admin' } } } as unknown as DesktopBridge,
  })
})
// The calls have to be forgotten between tests, as `lastCall` and `not.toHaveBeenCalled` would
// otherwise see those of an earlier one.
afterEach(() => {
  vi.clearAllMocks()
  vi.unstubAllGlobals()
})

// Names belong to files by position, so a second file without one gets an empty name. Only where
// no names are given does the address tell it, decoded and without its query.
test.each([
  ['two files with their names', 'u/1.pdf,u/2.pdf', 'a.pdf,b.pdf', ['a.pdf', 'b.pdf']],
  ['one name for two files', 'u/1.pdf,u/2.pdf', 'a.pdf', ['a.pdf', '']],
  ['files that none has named', 'https://x/u/%E5%9B%9E.png?w=1', undefined, ['回.png']],
  ['no files', '', 'a.pdf', []],
])('%s', (_, urls, names, expected) => {
  expect(filesOf(urls, names).map(({ name }) => name)).toEqual(expected)
})

test('files are saved one after the other, also after one that was not wanted', async () => {
  const order: string[] = []
  // The pause between begin and end lets a second save slip in if the first were not awaited: the
  // order would then start with "begin 1", "begin 2".
  request.mockImplementation(async (_, { url }) => {
    order.push(`begin ${url}`)
    await Promise.resolve()
    order.push(`end ${url}`)
    return { success: false, message: '已取消下载' }
  })
  await saveInTurn('1,2', 'a,b')
  expect(order).toEqual(['begin 1', 'end 1', 'begin 2', 'end 2'])
  expect(toast).not.toHaveBeenCalled()
})

// A cancelled save expects undefined, since no toast was called at all.
test.each([
  ['saved', { success: true, message: '下载完成' }, ['success', '下载成功']],
  ['cancelled', { success: false, message: '已取消下载' }, undefined],
  ['not saved', { success: false, message: '磁盘已满' }, ['error', '磁盘已满']],
])('of a workbook that was %s the user hears what they need', async (_, reply, told) => {
  request.mockResolvedValue(reply)
  await saveWorkbook(async () => ({ code: 200, data: { fileName: 'exports/9/提现.xlsx' } }))
  expect(request.mock.lastCall?.[1]).toEqual({ url: 'https://admin/exports/9/提现.xlsx', filename: '提现.xlsx' })
  expect(vi.mocked(toast).mock.lastCall).toEqual(told)
})

test('a workbook that was not written is told as a failure', async () => {
  await saveWorkbook(() => Promise.reject(new RequestFailure('', { message: '没有权限' })))
  await saveWorkbook(() => Promise.resolve(undefined))
  expect(request).not.toHaveBeenCalled()
  expect(vi.mocked(toast).mock.calls).toEqual([
    ['error', '没有权限'],
    ['error', '下载失败，请稍后重试'],
  ])
})
