/*
 * Fills the store with 24 order links for the project that the first SMALL_ADMIN user has
 * selected, then with one inquiry for each child demand of type 1. Without such a user or project
 * it stops after answering the demands and shares nothing. The links take their products from that
 * project's delivered quotes.
 */
import type { QuoteType } from '#contract/records/quote'
import { daysAgo, timeText } from '../../times'
import type { World } from '../../world'
import { answerDemands } from '../demands/quotes/suppliers'
import { keptAddress, keptGoods } from './offers'
import type { SharedLine } from './records'

export const after = ['demands']

/** Order links and inquiries in every state. */
export function seed(world: World) {
  const { shares, quotes, selected, users, addresses, childDemands, demandLines } = world
  answerDemands(world)
  const shop = users.find(({ role }) => role === 'SMALL_ADMIN')
  const projectId = selected.get(shop?.id ?? 0)?.projectId
  if (!shop || !projectId) return
  const address = addresses.find(({ isDefault }) => isDefault)
  // One copy of the address serves all 24 links; without a default address they have none.
  const addressId = address && keptAddress(world, address)
  const goodsOf = (wanted: QuoteType[], from: number, count: number) =>
    quotes
      .where((quote) => quote.projectId === projectId && quote.delivered && wanted.includes(quote.quoteType))
      .slice(from, from + count)
      .map(({ productId, skuId, quoteType }, index): SharedLine => {
        return { productId, skuId, quoteType, quantity: index + 1, parentDemandId: 0 }
      })
  // Link 0 began 60 days ago and ended 30 days ago; link 6 began 18 days ago and has 12 left.
  for (let index = 0; index < 24; index++) {
    // The first ones have expired, and nobody has looked at the last ones yet.
    const age = index < 6 ? 60 - index : 24 - index
    // Links 18 to 23 keep their goods uncopied, because the copy is made when a link passes its
    // review.
    const waiting = index >= 18
    const isLocal = waiting || index % 5 === 4
    // A slice beyond the matching quotes is shorter or empty, hence the fallback for `quoteType`
    // below.
    const goods = isLocal ? goodsOf([2], index % 6, 1) : goodsOf([1, 5, 6], index, 1 + (index % 3))
    shares.add({
      shareType: 3,
      quoteType: goods[0]?.quoteType ?? 5,
      userId: shop.id,
      orgId: shop.orgId,
      efficaciousTime: 30,
      startTime: daysAgo(age),
      endTime: daysAgo(age - 30),
      number: 1,
      waiting,
      shareBusinessRelList: [],
      projectId,
      addressId,
      goods: waiting ? goods : keptGoods(world, goods),
    })
  }
  for (const child of childDemands.where(({ type }) => type === 1)) {
    // The end is that of the demand itself, not seven days after the start.
    shares.add({
      shareType: 1,
      quoteType: 1,
      userId: shop.id,
      orgId: shop.orgId,
      efficaciousTime: 7,
      startTime: daysAgo(1),
      endTime: timeText(new Date(child.endsAt)),
      number: 5,
      childDemandId: child.id,
      lineIds: demandLines.where(({ childDemandId }) => childDemandId === child.id).map(({ id }) => id),
      shareBusinessRelList: [{ tagId: '6001', tagName: '现代简约', categoryId: '1401', categoryName: '家具' }],
    })
  }
}
