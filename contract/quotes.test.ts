/*
 * Pins the quote formulas to worked numbers, mostly at edges where rounding or binary fractions
 * decide the last digit. Formulas that look alike get the same input, so merging them or
 * reordering their steps changes a result here. Each test builds its own goods and shares no
 * state.
 */
import { expect, test } from 'vitest'
import {
  alterPriceOf,
  expectedReceipt,
  fitOneLink,
  leastDiscount,
  localCommissionRate,
  marginText,
  orderDiscount,
  orderTotals,
  serviceCommission,
  serviceDiscount,
  serviceReceipt,
  subtotalOf,
  supplyDayOf,
  unitPrice,
} from './quotes'
import type { QuotedProduct, QuoteType } from './records/quote'

/**
 * The one variant has no price, so a unit price read from it is 0.
 */
const product = (fields: Partial<QuotedProduct>) => ({ attrValue: [{ id: 1, suk: '' }], ...fields }) as QuotedProduct

test('wholesale goods are sold at whole yuan, rounded up', () => {
  const prices = [
    [80, 10, 10, 100],
    [100, 10, 0, 112],
    // In binary fractions a hair above 100.
    [57, 43, 0, 101],
    [80, 60, 40, undefined],
    ['', 10, 10, undefined],
  ] as const
  for (const [wholesale, smallAddPoint, localAddPoint, price] of prices)
    expect(alterPriceOf(wholesale, { smallAddPoint, localAddPoint })).toBe(price)
})

test('discounts, commissions and receipts are cut off, each after its own steps', () => {
  expect([69.99, 70, 58].map((price) => serviceDiscount(price, 100))).toEqual([6.9, 7, 5.8])
  // An empty tag price counts as 1, hence 700.
  expect([serviceDiscount(2.4, 3), serviceDiscount('70', '')]).toEqual([7.9, 700])
  // 58 gives 5.7 here but 5.8 above: 0.58 * 100 falls just short of 58, while 0.58 * 10 * 10
  // reaches it.
  expect([85, 79.99, 100, 58].map((price) => orderDiscount(price, 100))).toEqual([8.5, 7.9, 10, 5.7])
  // 133.5 * 0.98 * 100 falls just short of 13083; 133.5 * 98 is exact.
  expect([expectedReceipt(133.5, 2), serviceReceipt(133.5, 2)]).toEqual([130.82, 130.83])
  expect(serviceCommission(99.99, 10)).toBe(9.99)
  expect([{ smallAddPoint: 12.345 }, { smallAddPoint: 12, guideAddPoint: 5 }].map(localCommissionRate)).toEqual([
    12.34, 7,
  ])
  expect([1, 2, undefined].map(leastDiscount)).toEqual([7, 8, 8])
})

test('margins have two decimals, a half rounded upward', () => {
  // -0.125 percent becomes -0.12, since halves go up, not away from zero.
  expect([0.25, 0.00125, -0.00125, -0.33337].map(marginText)).toEqual(['25.00%', '0.13%', '-0.12%', '-33.34%'])
})

test.each<[QuoteType[], boolean]>([
  [[1, 5, 6, 1], true],
  [[3, 3], true],
  [[2, 1], false],
  [[2, 4], false],
])('quotes of the types %j go into one order link: %s', (types, fit) => expect(fitOneLink(types)).toBe(fit))

test('goods of a cart have the price of the project, and their own freight before that of the project', () => {
  const goods = product({
    storeProductExtend: { freightAmount: 20 },
    storeProductAlterPrice: { id: 1, alterPrice: 100, freightAmount: 30 },
  })
  // (100 + 20) * 2: the product's freight of 20 wins over the project's 30.
  expect(subtotalOf({ quoteType: 5, quantity: 2, storeProductResponse: goods })).toBe(240)
})

test('an order adds up what its goods cost, and what bringing and fitting them does', () => {
  const one = { price: 120, storeProductExtend: { freightAmount: 10, installAmount: 0 } }
  expect(orderTotals([{ quantity: 2, storeProductResponse: product(one) }])).toEqual({
    totalQuantity: 2,
    totalGoodPrice: '240.00',
    totalFreightAmount: '20.00',
    totalInstallAmount: '0.00',
    totalPrice: 260,
  })
  const noFreight = product({
    price: 1,
    storeProductExtend: { freightAmount: 0, supplyDay: 0 },
    storeProductAlterPrice: { id: 1, alterPrice: 5, freightAmount: 3, supplyDay: 30 },
  })
  // A freight of 0 gives way to the project's 3, so 1 + 3 = 4, whereas a supply time of 0 days
  // stands.
  expect(orderTotals([{ storeProductResponse: noFreight }])).toMatchObject({ totalQuantity: 1, totalPrice: 4 })
  expect(supplyDayOf(noFreight)).toBe(0)
  expect([5, 1].map((type) => unitPrice({ quoteType: type as QuoteType, storeProductResponse: noFreight }))).toEqual([
    5, 0,
  ])
})
