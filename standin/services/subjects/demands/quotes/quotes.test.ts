/*
 * Tests how quotes are saved, corrected, delivered and carried into the cart, by sending requests
 * to a running set of services as four signed-in people. Requests go through the HTTP routes,
 * while the same world is read directly to pick records and to check what was stored. The tests
 * share that world and run in order, so a change made by one is what the next one finds.
 */
import { beforeAll, expect, test } from 'vitest'
import { tooCheap } from '#contract/quotes'
import type { SupplierQuote } from '#contract/records/demand'
import type { QuoteType } from '#contract/records/quote'
import { servicesForTests } from '../../../servicesForTests'
import { ask, type Person, signedIn } from '../../../testClient'
import type { PricedProduct, Quote } from '../records'
import { answerDemands } from './suppliers'

const services = servicesForTests()
let shop: Person
let partner: Person
let store: Person
let provider: Person

beforeAll(async () => {
  const { url } = services
  shop = await signedIn(url, '13800000001', 2)
  partner = await signedIn(url, '13800000014')
  store = await signedIn(url, '13800000005', 0)
  provider = await signedIn(url, '13800000012')
  // The tests look up existing quotes with a non-null assertion, so they need these answers to be
  // in the world first.
  answerDemands(services.world)
})

const post = (path: string, body: object, { login }: Person) =>
  ask(`${services.url}/api/front/store/inquiry/product${path}`, 'POST', login, body)
const get = async <T>(path: string, { login }: Person) => {
  const { code, message, data } = await ask<T>(`${services.url}/api/front${path}`, 'GET', login)
  return { code, message, data: data! }
}
const quoteOf = async (id: number, who: Person) =>
  (await get<PricedProduct>(`/store/inquiry/product/info/${id}`, who)).data
/**
 * Finds the first quote of a type that has a line; the cast merely lets any field named in more be
 * compared.
 */
const quoteWhere = (type: QuoteType, more: object = {}) =>
  services.world.quotes.find(
    (quote) =>
      Boolean(quote.lineId) &&
      quote.quoteType === type &&
      Object.entries(more).every(([name, value]) => quote[name as 'orgId'] === value),
  )!

interface Correction {
  prices?: object
  terms?: object
  [field: string]: unknown
}
/** Sends the whole record, as pages do. */
function correct(id: number, { prices, terms, ...change }: Correction, who: Person) {
  // Starting from the stored record means that only the named change differs, so a 403 can be put
  // down to it.
  const known = services.world.quotedProducts.get(id)!
  const attrValue = [{ ...known.attrValue[0], ...prices }]
  const storeProductExtend = { ...known.storeProductExtend, ...terms }
  return post('/update', { ...known, ...change, attrValue, storeProductExtend }, who)
}

test('a quote keeps nothing that a save leaves out, and its prices follow from the points', async () => {
  const { productId } = quoteWhere(1)
  const before = await quoteOf(productId, partner)
  const [entry] = before.attrValue
  expect(await correct(productId, { platformAddPoint: 20 }, partner)).toMatchObject({ code: 200 })
  const after = await quoteOf(productId, shop)
  // With 20 points a cost of 1000 gives 1200.00 wholesale, and 1200 / 0.85 = 1411.76 is rounded up
  // to a price of 1412.
  const wholesalePrice = Number((entry!.cost! * 1.2).toFixed(2))
  expect(after).toMatchObject({ storeName: before.storeName, storeProductExtend: before.storeProductExtend })
  expect(after.attrValue[0]).toMatchObject({ wholesalePrice, price: Math.ceil(wholesalePrice / 0.85) })
  // An empty string and a missing field both clear a term, and a number sent as text is stored as
  // a number.
  const terms = { freightAmount: '', materials: undefined, supplyDay: '45' }
  await correct(productId, { sliderImage: undefined, terms }, partner)
  const { storeProductExtend, sliderImage, supplierUser } = await quoteOf(productId, partner)
  const { freightAmount: _, materials: __, ...kept } = before.storeProductExtend!
  expect(storeProductExtend).toEqual({ ...kept, supplyDay: 45 })
  expect(sliderImage).toBeUndefined()
  expect(supplierUser).toEqual(before.supplierUser)
})

test('everybody sets the prices that are theirs, of quotes that they may see', async () => {
  const ofPlatform = quoteWhere(1).productId
  const ofStore = quoteWhere(2, { orgId: 5 }).productId
  const ofOthers = quoteWhere(2, { orgId: 18 }).productId
  // The cases build on what came before: the platform's points stand at 20 since the first test,
  // so the empty string, which counts as 0, is a change and is refused. 100 small points pass the
  // form's own limit and fail once prices are worked out.
  const cases: [who: Person, id: number, change: Correction, code: number][] = [
    [shop, ofPlatform, { smallAddPoint: 20 }, 200],
    [shop, ofPlatform, { smallAddPoint: 100 }, 500],
    [shop, ofPlatform, { platformAddPoint: 1 }, 403],
    [shop, ofPlatform, { platformAddPoint: '' }, 403],
    [partner, ofPlatform, { smallAddPoint: 1 }, 403],
    [partner, ofPlatform, { prices: { suggestPrice: '4999.5' } }, 200],
    [store, ofPlatform, { smallAddPoint: 1 }, 403],
    [store, ofStore, { prices: { price: '1200' }, smallAddPoint: 12 }, 200],
    [store, ofStore, { guideAddPoint: 9 }, 403],
    [shop, ofStore, { smallAddPoint: 50 }, 403],
    [store, ofOthers, { smallAddPoint: 1 }, 403],
  ]
  const told = []
  // One request at a time, as each sends what the one before left; the change is kept beside its
  // code so that a mismatch shows its case.
  for (const [who, id, change] of cases) told.push([change, (await correct(id, change, who)).code])
  expect(told).toEqual(cases.map(([, , change, code]) => [change, code]))
  // Each price is stored as it was sent.
  expect((await quoteOf(ofStore, shop)).attrValue[0]).toMatchObject({ price: 1200, suggestPrice: 600 })

  const { quotedProducts } = services.world
  const product = quotedProducts.get(ofPlatform)!
  // Set in the world directly: with a cost of 0 the wholesale price is 0 whatever the points, so a
  // mere change of points is refused.
  quotedProducts.change(product, { attrValue: [{ ...product.attrValue[0]!, cost: 0 }] })
  expect((await correct(ofPlatform, { smallAddPoint: 10 }, shop)).message).toBe('供应价应大于 0')
  quotedProducts.change(product, product)
})

test('a quote is delivered once, by whoever handles the demand', async () => {
  const { id, lineId } = quoteWhere(1, { delivered: false })
  const records = `/product/child/demand/queryProductByChildMaterialsRelIds?childMaterialsRelIds=${lineId}`
  const deliver = (who: Person) => get(`/product/child/demand/deliveryStatus/${id}`, who)
  expect(await deliver(shop)).toMatchObject({ code: 403 })
  expect(await deliver(partner)).toMatchObject({ code: 200 })
  expect(await deliver(partner)).toMatchObject({ code: 500 })
  const { data } = await get<SupplierQuote[]>(records, partner)
  // Only one quote is delivered above, yet the line lists two rows at 2, so this depends on the
  // quotes the world starts with.
  expect(data.map(({ deliveryStatus }) => deliveryStatus)).toEqual([2, 2])
  // Outsiders get an empty list here, not a refusal.
  expect((await get<SupplierQuote[]>(records, store)).data).toEqual([])
})

test('whoever quotes, the goods enter the cart as often as they are to be bought', async () => {
  const { childDemands, demandLines, needs, quotes } = services.world
  const nearby = childDemands.find(({ type, service, orgId, endsAt }) => {
    return type === 2 && !service && orgId === 5 && endsAt > Date.now()
  })!
  const line = demandLines.find(({ childDemandId }) => childDemandId === nearby.id)!
  const quote = { id: null, storeName: '铝窗', buyType: 4, childMaterialsRelId: line.id, attrValue: [{ price: 760 }] }
  expect(await post('/save', quote, store)).toMatchObject({ code: 200 })
  // Every quote with a line, not just the new one, must have the quantity that its need asks for.
  const wanted = ({ lineId = 0 }: Quote) => needs.get(demandLines.get(lineId)!.needId)!.purchaseQuantity
  const quoted = quotes.where(({ lineId }) => Boolean(lineId))
  expect(quoted.at(-1)).toMatchObject({ lineId: line.id })
  expect(quoted.map(({ quantity }) => quantity)).toEqual(quoted.map(wanted))
})

test('a service is quoted by its provider alone, and not below its floor', async () => {
  const { world } = services
  const demands = world.childDemands.where(({ service, endsAt }) => Boolean(service) && endsAt > Date.now())
  const lineFor = (serviceType: number) => {
    const demand = demands.find(({ service }) => service?.serviceType === serviceType)!
    return world.demandLines.find(({ childDemandId }) => childDemandId === demand.id)!.id
  }
  const quote = (serviceType: number, price: number, who = provider) => {
    // With a tag price of 100 the price reads as a percentage: the floor is 70 for service type 1,
    // and 79.9 is too low for type 2.
    const entry = { price, suggestPrice: price, otPrice: 100 }
    const terms = { buyType: 7, childMaterialsRelId: lineFor(serviceType), platformAddPoint: 0, attrValue: [entry] }
    return post('/save', { id: null, storeName: '绘境服务', ...terms }, who)
  }
  const before = world.quotes.size
  // 70 would be high enough, so the 403 is about who asks.
  expect(await quote(1, 70, store)).toMatchObject({ code: 403 })
  expect(await quote(1, 69.9)).toMatchObject({ code: 500, message: tooCheap })
  expect(await quote(2, 79.9)).toMatchObject({ code: 500, message: tooCheap })
  // The three refusals must leave no quote behind.
  expect(world.quotes.size).toBe(before)
  expect(await quote(1, 70)).toMatchObject({ code: 200 })
  // What the platform gets isn't the provider's to say.
  expect(world.quotedProducts.all().at(-1)).toMatchObject({ platformAddPoint: 20, buyType: 7 })
})
