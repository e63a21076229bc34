/*
 * Checks what is told of an order: its steps, its hidden consignee, its sums and its delivery.
 * Each case names only the fields that matter to it, over a common order that is paid, not yet
 * sent and to be delivered.
 */
import { expect, test } from 'vitest'
import type { GoodsOrder } from '#contract/records/order'
import { amounts, consignee, deliveryFacts, stepsOf } from './orderFacts'

const order = (facts: Partial<GoodsOrder>) =>
  ({
    paid: true,
    status: 0,
    shippingType: 1,
    refundStatus: 0,
    proTotalPrice: 10,
    payPostage: 0,
    ...facts,
  }) as GoodsOrder

// In the drawings "|" marks the current step, "-" a reached line, "•" a filled dot and "o" a ring.
test.each([
  [{ paid: false }, '待付款|o 待发货•o 待收货 待评价 已完成'],
  [{}, '待付款• 待发货|-•o 待收货 待评价 已完成'],
  [{ status: 1 }, '待付款• 待发货-• 待收货|-•o 待评价 已完成'],
  [{ status: 2, shippingType: 2 }, '待付款• 待核销-• 待评价|-•o 已完成'],
  [{ status: 3 }, '待付款• 待发货-• 待收货-• 待评价-• 已完成|-•o'],
] as [Partial<GoodsOrder>, string][])('%j has come so far: %s', (facts, drawn) => {
  const steps = stepsOf(order(facts)).map(
    ({ label, current, reached, filled, ringed }) =>
      `${label}${current ? '|' : ''}${reached ? '-' : ''}${filled ? '•' : ''}${ringed ? 'o' : ''}`,
  )
  expect(steps.join(' ')).toBe(drawn)
})

// The last four characters are replaced, so "1380" leaves only stars. Empty texts stay empty, and
// joining three of them gives two spaces.
test.each([
  ['李', '1380', '杭州市', '李 **** ****'],
  ['欧阳娜', '13800000001', '杭州市西湖区文三路', '欧** 1380000**** 杭州市西湖****'],
  ['', '', '', '  '],
])('only the customer sees who %s is', (realName, userPhone, userAddress, shown) => {
  expect(Object.values(consignee(order({ realName, userPhone, userAddress }))).join(' ')).toBe(shown)
})

test('tells what was deducted and how the goods come, where there is something to tell', () => {
  // A coupon's price without its id, or a deduction without points used, adds no row.
  expect(amounts(order({ couponPrice: 5, deductionPrice: 1 }))).toEqual([['总价：', '￥10']])
  expect(
    amounts(order({ payPostage: 8, couponId: 1, couponPrice: 5, useIntegral: 20, deductionPrice: 0.2 })).slice(1),
  ).toEqual([
    ['运费：', '￥8'],
    ['优惠券抵扣：', '-￥5'],
    ['积分抵扣：', '-￥0.2'],
  ])
  const sent = { deliveryType: 'send', deliveryName: '赵师傅', deliveryId: '137' } as const
  expect(deliveryFacts(order(sent))).toEqual([])
  expect(deliveryFacts(order({ ...sent, status: 1 }))[2]).toEqual(['联系电话：', '137'])
})
