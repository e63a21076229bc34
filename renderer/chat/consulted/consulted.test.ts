/*
 * Checks the prices and the order states shown beside a chat.
 */
import { expect, test } from 'vitest'
import type { ConsultedProduct } from '#contract/records/chat'
import { orderState } from './orderState'
import { priceLines } from './priceLines'

/**
 * Every price differs, so a mix-up of two fields can't go unnoticed.
 */
const product = { price: 100, otPrice: 130, inboundPrice: 70, wholesalePrice: 80 } as ConsultedProduct['productInfo']

// AIRGUARD decides even beside another role; without it `buyType` is ignored, as in the first row.
test.each([
  [['USERS'], 2, '￥100', '吊牌价：¥130'],
  [['USERS', 'AIRGUARD'], 1, '分销进货价：￥70', '零售价：¥100'],
  [['AIRGUARD'], 2, '批发进货价：￥80', '零售价：¥100'],
  [['AIRGUARD'], 3, '￥100', '零售价：¥100'],
])('a customer with the roles %o sees the prices of kind %i', (roles, buyType, first, last) => {
  expect(priceLines({ ...product, buyType }, roles)).toMatchObject({ first, last })
})

// Status 0 has no text of its own, so the refund speaks; 9 lies beyond its list and gives an empty
// text.
test.each([
  [1, 2, '待收货'],
  [3, 0, '已完成'],
  [0, 0, '未退款'],
  [0, 3, '退款中'],
  [0, 9, ''],
])('an order of status %i and refund %i is "%s"', (status, refundStatus, text) => {
  expect(orderState({ status, refundStatus })).toBe(text)
})
