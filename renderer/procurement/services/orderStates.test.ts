/*
 * Checks the text that orderStateOf gives for a missing, unpaid, paid or refunded order.
 */
import { expect, test } from 'vitest'
import type { SharedOrder } from '#contract/records/share'
import { orderStateOf } from './orderStates'

test.each<[Pick<SharedOrder, 'paid' | 'status' | 'refundStatus'> | undefined, string]>([
  [undefined, '暂无'],
  [{ paid: false, status: 0, refundStatus: 0 }, '未付款'],
  [{ paid: false, status: 1, refundStatus: 0 }, '暂无'],
  [{ paid: true, status: 0, refundStatus: 0 }, '待发货'],
  [{ paid: true, status: 3, refundStatus: 0 }, '已完成'],
  [{ paid: true, status: 2, refundStatus: 2 }, '已退款'],
  [{ paid: true, status: 1, refundStatus: 3 }, '退款中'],
])('the order %o reads %s', (order, text) => {
  // An undefined order stays undefined here; the others are filled up with an id and a price,
  // which the function doesn't read.
  expect(orderStateOf({ storeOrder: order && { orderId: 'LX1', totalPrice: 10, ...order } })).toBe(text)
})
