import { ElMessage } from 'element-plus'
import { expect, test, vi } from 'vitest'
import { tellFailure } from '@/core/prompts'
import { endRunningCalls } from '@/core/request'
import { CalledOff, NoAnswer } from '@/core/response'
import { act } from './act'
import { lookAfter } from './lookAfter'

vi.mock('element-plus', () => ({ ElMessage: vi.fn() }))

const unknown = '没有收到支付结果，请先查看余额'

test.each([
  {
    case: 'its sign-in was lost, with other calls',
    meanwhile: () => {
      endRunningCalls({ tell: true, goesOn: true })
      return new CalledOff()
    },
    looks: 0,
  },
  { case: 'the services refuse to tell', meanwhile: () => {}, looks: 1 },
])('the user reads that no result came when $case', async ({ meanwhile, looks }) => {
  vi.mocked(ElMessage).mockClear()
  const look = vi.fn(async () => tellFailure('没有权限', true) as undefined)
  let fail!: (failure: NoAnswer) => void
  const paid = act(() => lookAfter(new Promise<undefined>((_, reject) => (fail = reject)), { look, unknown }))
  fail(new NoAnswer())
  meanwhile()
  expect(await paid).toBeUndefined()
  expect(look).toHaveBeenCalledTimes(looks)
  const told = vi.mocked(ElMessage).mock.calls.map(([options]) => (options as { message: string }).message)
  expect(told.filter((text) => text === unknown)).toHaveLength(1)
})
