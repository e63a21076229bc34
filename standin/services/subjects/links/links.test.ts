/*
 * Tests share links from both ends: the shop creates them through the API with its login, while
 * customers and suppliers open the pages without one. The service and its world are started once
 * for all tests, so what one test changes is still there for the next. Several tests alter records
 * directly between two requests, to see what a link keeps and what it reads anew.
 */
import { beforeAll, expect, test } from 'vitest'
import type { DeliveryAddress } from '#contract/records/demand'
import type { Rows } from '#contract/records/rows'
import { isRunning } from '../demands/needs'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { timeText } from '../../times'
import type { Quote } from '../demands/records'
import { answerDemands } from '../demands/quotes/suppliers'
import type { OrderRecord } from '../orders/records'
import { makeProject } from '../projects/projectForm'
import { shareStatusOf, shareView } from './shareView'

const services = servicesForTests()
let shop: Person

beforeAll(async () => {
  shop = await signedIn(services.url, '13800000001', 2)
  answerDemands(services.world)
})

const share = (body: object) =>
  ask<number>(`${services.url}/api/front/share/record/addFindProductShareRecord`, 'POST', shop.login, body)
/**
 * Without a form, method and body are undefined and fetch sends a GET; with one it posts the
 * fields. The text is returned whatever the status, so refusals can be looked for in it too.
 */
const open = async (page: string, id: number, form?: Record<string, string>) => {
  const address = `${services.url}/mobile/subPackages/${page}?id=${id}`
  return (await fetch(address, { method: form && 'POST', body: form && new URLSearchParams(form) })).text()
}

/** What the page of an order link asks for. */
const sumOn = (page: string) => /name="price" value="(.+?)"/.exec(page)?.[1] ?? ''

test('a link takes goods that are for sale at a price, and one order, at the sum and to the address that were seen', async () => {
  const { quotes, quotedProducts, addresses, goodsOrders, incomes } = services.world
  // Any delivered quote of type 1 will do, so sums are worked out from its own price below instead
  // of being written down.
  const sold = quotes.find(({ quoteType, delivered, deleteFlag }) => quoteType === 1 && delivered && !deleteFlag)!
  // Some cities have no districts.
  const own = addresses.add({ ...addresses.get(12)!, id: undefined, userId: shop.id, district: undefined })
  // Orders two pieces, to the shop's own address unless another is given.
  const order = ({ productId, skuId, quoteType }: Quote, addressId = own.id) =>
    share({
      shareType: 3,
      efficaciousTime: 30,
      number: 1,
      projectId: sold.projectId,
      addressId,
      addRequestList: [{ productId, skuIds: skuId, number: 2, buyType: quoteType }],
    })

  expect(await order(sold, 12)).toMatchObject({ message: '您没有该收货地址的操作权限' })
  const product = quotedProducts.get(sold.productId)!
  const [entry] = product.attrValue
  // Without a price the product can't be offered. The entry is put back below, as the rest of the
  // test needs it.
  quotedProducts.change(product, { attrValue: [{ ...entry!, price: undefined }] })
  expect(await order(sold)).toMatchObject({ message: `“${product.storeName}”已下架或尚未定价` })
  quotedProducts.change(product, { attrValue: [entry!] })

  const id = (await order(sold)).data!
  const page = 'product_order/order'
  // A function, because the orders have to be read again after each step.
  const orders = () => goodsOrders.where(({ shareId }) => shareId === id)
  // Sends the same form two times at once, like a button pressed twice, and gives the text of the
  // first answer.
  const twice = (choice: string, price: string) =>
    Promise.all([1, 2].map(() => open(page, id, { choice, price }))).then(([first = '']) => first)

  // While the customer reads, the freight changes, the goods leave the cart and return, and the shop moves on.
  const seen = sumOn(await open(page, id))
  const terms = product.storeProductExtend!
  // The sum that was read before is now out of date, which the first attempt to pay has to notice.
  quotedProducts.change(quotedProducts.get(product.id)!, {
    storeProductExtend: { ...terms, freightAmount: 33.33, installAmount: 66.04 },
  })
  // `own` still holds the former detail, and that is what the link has to keep.
  addresses.change(own, { detail: '别处' })
  const address = <T>(path: string) => ask<T>(`${services.url}/api/front/address/${path}`, 'GET', shop.login)
  const { data: kept } = await address<DeliveryAddress>(`getDetailById/${services.world.shares.get(id)!.addressId}`)
  const { data: book } = await address<Rows<DeliveryAddress>>('list?limit=100')
  // The address of the link is a record apart: it can be read by its id but doesn't turn up in the
  // shop's address book.
  expect([kept!.detail, book!.list.some((one) => one.id === kept!.id)]).toEqual([own.detail, false])
  const refused = await twice('pay', seen)
  expect(refused).toContain('订单金额已变更')
  // With the quote gone even the right sum doesn't help, as the order is placed before the sums
  // are compared.
  quotes.change(sold, { deleteFlag: true })
  expect(await twice('pay', sumOn(refused))).toContain(`“${product.storeName}”已下架或尚未定价`)
  quotes.change(sold, { deleteFlag: false })
  // None of the refused attempts may leave an order behind.
  expect(orders()).toEqual([])

  const now = await open(page, id)
  // 33.33 and 66.04 make 99.37, and two pieces make 198.74. The "<" makes sure that the number
  // ends there.
  expect(now).toContain('运费与安装费 ￥198.74<')
  await twice('order', sumOn(now))
  // The price rises after the order was placed. Paying the former sum still has to work, since the
  // order now counts and not the offer.
  quotedProducts.change(quotedProducts.get(product.id)!, { attrValue: [{ ...entry!, price: entry!.price! + 100 }] })
  await twice('pay', sumOn(now))
  // Four requests, two to order and two to pay, must have led to a single order: `others` is
  // compared with an empty list.
  const [{ orderId, payPrice, userAddress }, ...others] = orders() as [OrderRecord]
  expect([payPrice, others]).toEqual([Number(sumOn(now)), []])
  // Sums of fractions may differ in their last digits, so they are compared to two places.
  expect(payPrice).toBeCloseTo(entry!.price! * 2 + 198.74, 2)
  // The missing district must not show up as the word "undefined".
  expect(userAddress).toBe(own.province + own.city + own.detail)
  // The shop's income is the price of both pieces, without the freight and the installation.
  expect(incomes.where((income) => income.orderId === orderId && income.userId === shop.id)).toMatchObject([
    { payPrice: entry!.price! * 2 },
  ])
})

test('a link of local goods sells what was reviewed: its shop corrects that, and their store no longer does', async () => {
  const { quotes, quotedProducts, shares, addresses } = services.world
  const { projectId, productId, skuId, quoteType } = quotes.find(
    (quote) => quote.quoteType === 2 && quote.orgId === 5 && !quote.deleteFlag,
  )!
  const sku = { productId, skuIds: skuId, buyType: quoteType }
  const { id: addressId } = addresses.find(({ userId }) => userId === shop.id)!
  const offer = { shareType: 3, efficaciousTime: 30, number: 1, projectId, addressId, addRequestList: [sku] }
  const link = (await share(offer)).data!
  const sum = async () => Number(sumOn(await open('product_order/order', link)))
  // Returns just the code of the answer, so a test can tell an accepted change from a refused one.
  const change = async (who: Person, id: number, price: number, freightAmount: number) => {
    const quote = { id, attrValue: [{ price }], storeProductExtend: { freightAmount, installAmount: 0 } }
    return (await ask(`${services.url}/api/front/store/inquiry/product/update`, 'POST', who.login, quote)).code
  }
  const store = await signedIn(services.url, '13800000005', 0)
  // Read through the link each time, since the product behind it is what the review settles.
  const shown = () => shareView(services.world, shares.get(link)!, true).businessRelResponseList![0]!

  expect(await change(store, productId, 700, 170)).toBe(200)
  expect(await change(shop, shown().storeProductResponse.id!, 600, 70)).toBe(200)
  await ask(`${services.url}/api/front/share/record/updateShareStatus/${link}`, 'PUT', shop.login)
  expect(await change(store, productId, 900, 170)).toBe(200)
  const reviewed = shown().storeProductResponse.id!
  // The store's own product now costs 900, yet the link still asks for the 600 and 70 that were
  // reviewed.
  expect([quotedProducts.get(productId)!.attrValue[0]!.price, await sum()]).toEqual([900, 670])
  // The reviewed product is the shop's to change: the store gets 403 for the very id that the shop
  // may still correct, to 650 and 70, which makes 720.
  expect(await change(store, reviewed, 900, 70)).toBe(403)
  expect(await change(shop, reviewed, 650, 70)).toBe(200)
  expect(await sum()).toBe(720)
})

/**
 * What the lines of an inquiry have in common. Each test adds the id of the demand line it asks
 * about.
 */
const subject = { quoteType: 1, tagId: '', tagName: '', categoryId: '', categoryName: '' }

test.each([
  ['on the platform', 1, 'purchaseQuantity'],
  ['nearby', 2, 'quantity'],
] as const)('suppliers %s read how much is wanted, and no later deadline than there is', async (_, type, quantity) => {
  const { childDemands, demandLines, needs } = services.world
  const { id: demandId, endsAt } = childDemands.find((child) => child.type === type && isRunning(child))!
  const line = demandLines.find(({ childDemandId }) => childDemandId === demandId)!
  // The two quantities differ, so a page that read the wrong field would fail: 44 is expected on
  // the platform, 11 nearby.
  const need = needs.change(needs.get(line.needId)!, { quantity: 11, purchaseQuantity: 44 })
  const asked = { ...subject, childMaterialsRelIds: String(line.id) }
  const id = (await share({ shareType: 1, efficaciousTime: 7, number: 5, addRequestList: [asked] })).data!
  const page = await open('product_quote/index', id)
  expect(page).toContain(`${need.productName} x${need[quantity]}<`)
  // The link is given a time of 7, but the page has to name the end of the demand itself.
  expect(page).toContain(`报价截止时间 ${timeText(new Date(endsAt))}，`)
})

test('suppliers outside quote as often as an inquiry allows', async () => {
  const { childDemands, demandLines, quotes } = services.world
  const demand = childDemands.find((child) => child.type === 1 && isRunning(child))!
  const line = demandLines.find(({ childDemandId }) => childDemandId === demand.id)!
  // One quote is all that this inquiry allows.
  const inquiry = { shareType: 1, efficaciousTime: 1, number: 1 }
  const id = (await share({ ...inquiry, addRequestList: [{ ...subject, childMaterialsRelIds: String(line.id) }] }))
    .data!
  // The line may have quotes already, so only the difference counts.
  const before = quotes.where(({ lineId }) => lineId === line.id).length
  const page = 'product_quote/index'
  // An empty field is refused without using up the one quote; the next request still gets through.
  expect(await open(page, id, { [line.id]: '' })).toContain('请填写报价')
  await open(page, id, { [line.id]: '333.5' })
  expect(await open(page, id, { [line.id]: '300' })).toContain('该询价已结束')
  expect(quotes.where(({ lineId }) => lineId === line.id)).toHaveLength(before + 1)
})

test('nobody quotes or pays for a project that was deleted, and what was paid stays', async () => {
  const { world, url } = services
  const { quotes, demands, childDemands, demandLines, shares } = world
  const { id: projectId } = makeProject(world, shop.id, { name: '拾光里' })
  const sold = quotes.find(({ quoteType, delivered, deleteFlag }) => quoteType === 1 && delivered && !deleteFlag)!
  // A copy of the quote under the new project, so that deleting the project leaves the original
  // alone.
  quotes.add({ ...sold, id: undefined, projectId })
  const goods = [{ productId: sold.productId, skuIds: sold.skuId, buyType: 1 }]
  const { id: addressId } = world.addresses.find(({ userId }) => userId === shop.id)!
  const offer = { shareType: 3, efficaciousTime: 30, number: 1, projectId, addressId, addRequestList: goods }
  const page = 'product_order/order'
  // Four links with the same offer, one for each state that a deletion can meet: not ordered,
  // ordered, paid, and waiting for review.
  const [fresh = 0, ordered = 0, paid = 0, waiting = 0] = await Promise.all(
    [1, 2, 3, 4].map(async () => (await share(offer)).data!),
  )
  shares.change(shares.get(waiting)!, { waiting: true })
  // The offers are alike, so the sum read from one link is right for the others too.
  const price = sumOn(await open(page, fresh))
  await open(page, ordered, { choice: 'order', price })
  await open(page, paid, { choice: 'pay', price })

  const asked = childDemands.find((child) => child.type === 1 && isRunning(child))!
  // The demand and its child are copied into the project as well, to give it an inquiry that is
  // still running when the project goes.
  const demand = demands.add({ ...demands.get(asked.demandId)!, id: undefined, projectId })
  const child = childDemands.add({ ...asked, id: undefined, demandId: demand.id })
  const line = demandLines.add({ childDemandId: child.id, needId: asked.needIds[0]! })
  const inquiry = { shareType: 1, efficaciousTime: 1, number: 9 }
  const addRequestList = [{ ...subject, childMaterialsRelIds: String(line.id) }]
  const toQuote = (await share({ ...inquiry, addRequestList })).data!

  expect(await ask(`${url}/codesign/project/del/${projectId}`, 'POST', shop.cookie)).toMatchObject({ code: 200 })
  expect(await open('product_quote/index', toQuote, { [line.id]: '300' })).toContain('该询价已结束')
  // An order that was placed but not paid doesn't keep its link open.
  for (const link of [fresh, ordered, waiting])
    expect(await open(page, link, { choice: 'pay', price })).toContain('该链接已失效')
  // A paid order skips the check for a missing project, so its page still opens and shows where it
  // stands.
  expect(await open(page, paid)).toContain('待发货')
  // The link that was never ordered through adds nothing here: just the unpaid and the paid order
  // are left.
  expect(world.goodsOrders.where(({ shareId }) => [fresh, ordered, paid].includes(shareId ?? 0))).toMatchObject([
    { paid: false },
    { paid: true },
  ])
})

test('a link waits for its review until nobody could order through it any more', () => {
  const { world } = services
  const link = world.shares.find((one) =>
    Boolean(one.waiting && one.goods?.length && world.projects.get(one.projectId!)),
  )!
  // These are copies, so the links in the world stay as they are. The end lies in 1970 and has
  // surely passed.
  const ended = { ...link, endTime: timeText(new Date(0)) }
  const gone = { ...ended, goods: [{ ...link.goods![0]!, skuId: 1 }] }
  // Either reason alone, an end that has passed or goods that are gone, leaves the link waiting
  // (3). Only both together end it (2).
  expect([ended, gone, { ...gone, endTime: link.endTime }].map((one) => shareStatusOf(world, one))).toEqual([3, 2, 3])
})
