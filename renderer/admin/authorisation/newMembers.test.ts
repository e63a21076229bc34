import { beforeEach, expect, test, vi } from 'vitest'
import { checkPhone } from '@/services/storeGoodsApi'
import { areReady, lookAtPhone, type NewMember } from './newMembers'

vi.mock('@/services/storeGoodsApi', () => ({ checkPhone: vi.fn() }))
const answers = vi.mocked(checkPhone)
const member = (phone: string, name = '周宁'): NewMember => ({ name, phone })
const free = { code: 200, message: '操作成功' }
const taken = { code: 500, message: '此手机号码已被占用' }

beforeEach(() => void answers.mockReset().mockResolvedValue(free))

test.each([
  ['', '请输入手机号'],
  ['1380000000', '请输入正确的手机号'],
  ['138000000011', '请输入正确的手机号'],
  ['+1380000000', '请输入正确的手机号'],
  ['13900000009', '手机号重复'],
  ['13900000001', ''],
])('the phone "%s" gets the tip "%s"', async (phone, tip) => {
  const row = member(phone)
  await lookAtPhone(row, [row, member('13900000009')])
  expect([row.phoneTips, row.free]).toEqual([tip, tip ? undefined : phone])
})

test('an answer counts for the phone that it is about, and for no other', async () => {
  let late!: (answer: typeof free) => void
  answers.mockReturnValueOnce(new Promise((done) => (late = done))).mockResolvedValueOnce(taken)
  const row = member('13900000001')
  const first = lookAtPhone(row, [row])
  row.phone = '13900000002'
  await lookAtPhone(row, [row])
  late(free)
  await first
  expect(row).toMatchObject({ phoneTips: '该账号已存在，请更换账号' })
  expect(row.free).toBeUndefined()
})

test('nobody is paid for whose phone the services could not look at', async () => {
  const rows = [member('13900000001'), member('13900000002')]
  answers.mockRejectedValueOnce(new Error('offline'))
  expect(await areReady(rows)).toBe(false)
  expect(await areReady(rows)).toBe(true)
  expect(await areReady([member('13900000003', ' ')])).toBe(false)
})
