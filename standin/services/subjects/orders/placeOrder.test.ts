/*
 * Checks that an order's money adds up: what the supplier gets and the earnings together equal the
 * total paid. It runs over the delivered quotes of the seeded world, once for each quote type in
 * the table.
 */
import { expect, test } from 'vitest'
import { expectedReceipt, serviceReceipt } from '#contract/quotes'
import type { QuoteType } from '#contract/records/quote'
import { servicesForTests } from '../../servicesForTests'
import { cents, sumOf } from '../finance/balance'
import type { Share } from '../links/records'
import { offeredOrder } from './placeOrder'

const services = servicesForTests()

/** Of a piece: what whoever supplies it gets. */
const supplied: [type: QuoteType, part: (price: number, cost: number) => number][] = [
  [1, (_, cost) => cost],
  [2, (price) => expectedReceipt(price, 15)],
  [5, (_, cost) => cost],
  [6, (_, cost) => cost],
  [7, (price) => serviceReceipt(price, 10)],
]

test.each(supplied)('supplier, shop and platform share what is paid for goods of type %i', (quoteType, part) => {
  const { world } = services
  const sold = world.quotes.where((quote) => quote.quoteType === quoteType && quote.delivered && !quote.deleteFlag)
  // Without a quote of this type the loop would check nothing and still pass.
  expect(sold.length).toBeGreaterThan(0)
  for (const { projectId, productId, skuId } of sold) {
    const goods = [{ productId, skuId, quoteType, quantity: 3, parentDemandId: 0 }]
    // The cast stands in for a whole link: project, goods and user are all that is given.
    const { orderInfoList, proTotalPrice, earnings } = offeredOrder(world, { projectId, goods, userId: 1 } as Share)
    // Quoted products come before the mall's; the first version supplies the cost.
    const [entry] = world.quotedProducts.get(productId)?.attrValue ?? world.products.get(productId)!.versions
    // Three pieces are multiplied before rounding: a part of 33.335 counts as 100.005, not as
    // three rounded amounts.
    const supplier = cents(part(orderInfoList[0]!.price!, entry?.cost ?? 0) * 3)
    expect(earnings.every(({ price }) => price > 0)).toBe(true)
    expect(cents(supplier + sumOf(earnings))).toBe(proTotalPrice)
  }
})
