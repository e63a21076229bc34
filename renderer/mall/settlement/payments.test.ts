// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import type { PayOnBehalf } from '#contract/records/finance'
import type { MaterialPreOrder } from '#contract/records/order'
import { bus } from '@/core/bus'
import { toast } from '@/core/prompts'
import { judge } from '@/core/response'
import { storage } from '@/core/storage'
import {
  cancelPreOrder,
  getPlacePreOrderTime,
  getPreOrderBuSn,
  getUserAmountByUserId,
  placePreOrderBySn,
  queryPayOtherByStaffUid,
} from '@/services/rechargeApi'
import { useAccount } from '@/session/account'
import { useTabs } from '@/session/pages/tabs'
import { isBeingPaid } from '@/session/payments'
import PaymentBar from './PaymentBar.vue'
import { giveUp, payOrder } from './payments'

vi.mock('@/core/prompts')
vi.mock('@/services/rechargeApi')
vi.mock('@/session/balance')
const place = vi.mocked(placePreOrderBySn)
const cancel = vi.mocked(cancelPreOrder)

/**
 * The code that counts as paid is 31019, which is handed to the real `judge`; a plain 200 is a
 * refusal here, as the table below shows.
 */
function answer(code: number, message: string) {
  const body = { code, message, result: 7 }
  judge(body, [31_019])
  return body
}
/**
 * `closeTab` finds a tab by its type and its `preOrderSn`, `giveUp` by the path `buyMaterial`, so
 * the helper has to set all three.
 */
const tab = (preOrderSn: string) =>
  useTabs().addTab({
    name: '订单结算',
    path: 'buyMaterial',
    type: 'library',
    parentPath: '/chat/buyMaterial',
    query: { routePath: '/buyMaterial', routeParams: { preOrderSn } },
  })

const own = { amount: 12, payOnBehalf: false }
const fromCompany = { amount: 12, payOnBehalf: true }
/**
 * `payOrder` reads the cost again before it pays, and goes on only when it equals the amount the
 * user has read.
 */
const costs = (amount: number) =>
  vi.mocked(getPreOrderBuSn).mockResolvedValue({ code: 200, result: { amount } as MaterialPreOrder })

// Answers are set after the reset, which would wipe them. By default the order costs what `own`
// and `fromCompany` say, has time left and belongs to user 1, so `giveUp` would cancel it.
beforeEach(() => {
  setActivePinia(createPinia())
  storage.setText('accessToken', 'buyer')
  storage.setText('lxuUid', '1')
  vi.resetAllMocks()
  cancel.mockResolvedValue({ code: 200 })
  costs(12)
  vi.mocked(getPlacePreOrderTime).mockResolvedValue({ code: 200, result: 1700 })
})

test.each([
  ['is paid', 31_019, '购买成功', 'success', 0],
  ['is refused, though with the usual code of a success', 200, '订单已失效', 'error', 1],
  ['is refused', 500, '余额不足', 'error', 1],
  ['is refused without a word', 500, '', 'error', 1],
] as const)('an order that %s after its page was closed', async (_, code, message, told, cancelled) => {
  const sn = `PM${code}`
  let arrive!: (body: ReturnType<typeof answer>) => void
  // The promise runs its callback at once, so `arrive` is set before `place` is called.
  place.mockReturnValue(new Promise((done) => (arrive = done)))
  const paid = Promise.all([payOrder(sn, fromCompany), payOrder(sn, fromCompany)])
  // No tab was opened, so the page counts as closed; `giveUp` has to wait for the payment under
  // way before it may cancel.
  const left = giveUp(sn, '1')
  expect([isBeingPaid(sn), cancel.mock.calls.length]).toEqual([true, 0])
  arrive(answer(code, message))
  expect(await paid).toEqual([!cancelled, !cancelled])
  await left
  expect(place).toHaveBeenCalledOnce()
  expect(cancel).toHaveBeenCalledTimes(cancelled)
  expect(toast).toHaveBeenCalledWith(told, message || '操作失败，请稍后重试')
})

test('an order can be paid whose time left is not known, and no time is told', async () => {
  vi.mocked(getPlacePreOrderTime).mockRejectedValue(new Error('no answer'))
  useAccount().setBalance(100)
  const bar = mount(PaymentBar, { props: { preOrderSn: 'PM6', amount: 12 } })
  const mayPay = () => !bar.get<HTMLButtonElement>('.el-button--large').element.disabled
  // Nothing has been answered yet. Later the balance of 100 covers the 12, and the refused call
  // for the time doesn't stand in the way.
  expect(mayPay()).toBe(false)
  await flushPromises()
  expect([mayPay(), bar.text()]).toEqual([true, expect.not.stringContaining('分')])
  bar.unmount()
})

test('a company that was looked for while nobody was signed in pays for who signs in again', async () => {
  vi.mocked(queryPayOtherByStaffUid).mockRejectedValueOnce(new Error('no sign-in'))
  const bar = mount(PaymentBar, { props: { preOrderSn: 'PM7', amount: 12 } })
  await flushPromises()
  expect(bar.text()).toContain('余额支付')
  vi.mocked(queryPayOtherByStaffUid).mockResolvedValue({ code: 200, data: { createLxuUid: 3 } as PayOnBehalf })
  vi.mocked(getUserAmountByUserId).mockResolvedValue({ code: 200, data: { nowMoney: '20' } })
  // The failed search fell back to the user's own balance, but `usePayer` still remembers that the
  // company was wanted and looks for it again.
  bus.emit('signedInAgain')
  await flushPromises()
  expect(bar.text()).toContain('企业代付')
  bar.unmount()
})

test('an order that has come to cost something else since it was read is not paid', async () => {
  // Less than the 12 that was read, and still refused: any difference counts.
  costs(11.5)
  expect(await payOrder('PM5', own)).toBe(false)
  expect(place).not.toHaveBeenCalled()
  expect(toast).toHaveBeenCalledWith('error', '订单金额已变更，请核对后重新支付')
})

test('an order whose payment lost its answer is not cancelled when it was paid all the same', async () => {
  place.mockRejectedValue(new Error('no answer'))
  expect(await payOrder('PM4', own)).toBe(false)
  // A paid order has no time left, which is how `giveUp` learns of a payment whose answer was
  // lost.
  vi.mocked(getPlacePreOrderTime).mockResolvedValue({ code: 200, result: 0 })
  await giveUp('PM4', '1')
  expect(cancel).not.toHaveBeenCalled()
})

test('an order is given up with its tab only, and by whoever it belongs to', async () => {
  tab('PM1')
  await giveUp('PM1', '1')
  // With the tab gone, one condition fails at a time: first it is another user, then nobody is
  // signed in.
  useTabs().resetTabs()
  await giveUp('PM1', '2')
  storage.remove('accessToken')
  await giveUp('PM1', '1')
  expect(cancel).not.toHaveBeenCalled()
})

test('a payment closes the tab of its own order, not of the one that has taken its place', async () => {
  place.mockResolvedValue(answer(31_019, ''))
  // The tab already belongs to PM3 when PM2 is paid, so it may close only with the second payment.
  tab('PM3')
  await payOrder('PM2', own)
  expect(useTabs().tabs).toHaveLength(1)
  await payOrder('PM3', own)
  expect(useTabs().tabs).toHaveLength(0)
})
