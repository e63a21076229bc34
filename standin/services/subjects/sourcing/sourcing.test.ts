/*
 * Follows one demand through the running services, from the customer's form to the paid order, its
 * income and the notes on it. Every step uses ids or state that an earlier one has left behind, so
 * the order of the calls matters. Calls that have to be refused stand next to those that succeed,
 * mostly made by the wrong party or at the wrong time. The test also reaches into services.world,
 * to move a deadline and to read incomes that it doesn't ask an endpoint for.
 */
import { beforeAll, expect, test } from 'vitest'
import type { Rows } from '#contract/records/rows'
import type { AiFindOrder, FactoryCandidate, FindQuotation, ReceivedDemand } from '#contract/records/sourcing'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { daysAgo } from '../../times'

const services = servicesForTests()
let shop: Person
let factory: Person

beforeAll(async () => {
  // The last argument picks the third of the account's roles; signedIn throws if there is none.
  shop = await signedIn(services.url, '13800000001', 2)
  factory = await signedIn(services.url, '13800000004')
})

const call = async <T = undefined>({ admin }: Person, method: string, path: string, body?: object) =>
  ask<T>(`${services.url}/api/admin/${path}`, method, admin, body)
/**
 * An answer without data makes this throw, so a refused list fails the test at once.
 */
const rows = async <T>(who: Person, path: string) => (await call<Rows<T>>(who, 'GET', path)).data!.list

test('a customer finds goods through a shop and a factory, each seeing their own', async () => {
  const page = `${services.url}/mobile/find/3`
  const publish = new FormData()
  publish.set('description', '藤编落地灯，要暖光')
  publish.set('quantity', '2')
  await fetch(page, { method: 'POST', body: publish })
  // Taken by position, so the newest demand has to come first. The check of requirementDetail
  // below would notice a wrong one.
  const [{ requirementNo }] = (await rows<ReceivedDemand>(shop, 'find/originLandStore/receivedList')) as [
    ReceivedDemand,
  ]

  const candidates = await rows<FactoryCandidate>(
    shop,
    `find/originLandStore/supplierSearch?requirementNo=${requirementNo}`,
  )
  // A function, because the same list is read before and after the factory is asked; until then it
  // has to be empty.
  const received = () => rows<ReceivedDemand>(factory, `find/supplier/getReceivedList?keywords=${requirementNo}`)
  expect(await received()).toEqual([])
  // The search must also offer factories that aren't recommended.
  expect(candidates.find(({ isAiRecommend }) => !isAiRecommend)).toBeDefined()
  const inquiry = { requirementNo, orgIds: [4] }
  expect(await call(factory, 'POST', 'find/originLandStore/confirmInquiry', inquiry)).toMatchObject({ code: 403 })
  const { findDemands } = services.world
  const wanted = findDemands.find((one) => one.requirementNo === requirementNo)!
  const { quoteDeadline } = wanted
  // isClosed compares the deadline with the present time, so yesterday closes the demand. The old
  // value has to be put back before the next inquiry, which would be refused otherwise.
  findDemands.change(wanted, { quoteDeadline: daysAgo(1) })
  expect(await call(shop, 'POST', 'find/originLandStore/confirmInquiry', inquiry)).toMatchObject({
    message: '报价已截止',
  })
  findDemands.change(wanted, { quoteDeadline })
  expect(await call(shop, 'POST', 'find/originLandStore/confirmInquiry', inquiry)).toMatchObject({ code: 200 })
  // The same factory can't be asked twice about one demand.
  expect(await call(shop, 'POST', 'find/originLandStore/confirmInquiry', inquiry)).toMatchObject({ code: 500 })
  // The id in this view is that of the inquiry, not of the demand, which is why the quote sends it
  // as findInquiryId.
  const [demand] = await received()
  expect(demand).toMatchObject({ requirementDetail: '藤编落地灯，要暖光', quantity: 2, isQuoted: false })

  const brands = await call<{ id: number }[]>(factory, 'POST', 'supplier/brand/findBrandInquiryBySupplierId', {})
  // Amounts are sent as text here. The commission of 90 is there to be ignored: the quotation
  // shows 10, and so a wholesale price of 100 * 1.1 = 110.
  const quote = {
    storeName: '藤编落地灯',
    image: 'a.png',
    sliderImage: '["a.png"]',
    supplierBrandId: brands.data![0]!.id,
    unitName: '件',
    attr: [{ attrValues: '45*160' }],
    attrValue: [{ cost: '100', price: '180', attrValue: '{"规格":"45*160"}' }],
    storeProductExtend: { freightAmount: '5', installAmount: '0', remark: '', attachmentUrl: '', supplyDay: 30 },
    findInquiryId: demand!.id,
    validityTime: daysAgo(-30),
    brandAddPoint: 90,
  }
  // A retail price equal to the cost of 100 is already refused; it has to be higher.
  const cheap = { ...quote, attrValue: [{ ...quote.attrValue[0], price: '100' }] }
  expect(await call(factory, 'POST', 'store/product/save', cheap)).toMatchObject({
    message: '建议零售价必须大于供应价',
  })
  expect(await call(factory, 'POST', 'store/product/save', quote)).toMatchObject({ code: 200 })

  const quotation = async () =>
    (await rows<FindQuotation>(shop, `find/originLandStore/quotationList?keywords=${requirementNo}`))[0]!
  // The quotation and its product have different ids: delivering and buying take the first,
  // changing prices the second.
  const { id, storeProductId: productId, productDetail } = await quotation()
  // The commission is not the factory's to say.
  expect(productDetail).toMatchObject({ brandAddPoint: 10, attrValue: [{ suk: '45*160', wholesalePrice: 110 }] })
  const points = { productId, platformAddPoint: 0, brandAddPoint: 20 }
  expect(await call(factory, 'POST', 'store/product/updatePlatformAddPrice', points)).toMatchObject({ code: 403 })
  await call(shop, 'POST', 'store/product/updatePlatformAddPrice', points)
  // A factory's form still holds the old commission.
  const corrected = { ...productDetail, ...quote, id: productId, findQuotationId: id, storeName: '藤编落地灯 2' }
  expect(await call(factory, 'POST', 'store/product/update', corrected)).toMatchObject({ code: 200 })
  // The correction has sent 90 once more through quote, yet the 20 that the shop has set stays.
  expect((await quotation()).productDetail).toMatchObject({ storeName: '藤编落地灯 2', brandAddPoint: 20 })

  // The default is what the quote comes to: 100 with 20 percent is 120, plus 5 freight and 0 for
  // fitting, times 2 pieces is 250.
  const buy = async (price = 250) => {
    const form = new FormData()
    form.set('choice', 'pay')
    form.set('quote', String(id))
    form.set('price', String(price))
    return (await fetch(page, { method: 'POST', body: form })).text()
  }
  // A quote can't be bought before the shop has delivered it to the customer.
  expect(await buy()).toContain('该报价已失效')
  await call(shop, 'POST', `find/originLandStore/deliver?findQuotationId=${id}`)
  // The factory has corrected it since the customer looked.
  expect(await buy(230)).toMatch(/订单金额已变更[^]*name="price" value="250"/)
  // A second click finds the order that the first one has made.
  for (let click = 0; click < 2; click++) expect(await buy()).toContain('藤编落地灯 2 ￥250 待发货')
  const orders = await rows<AiFindOrder>(shop, 'store/order/list?keywords=藤编落地灯 2')
  // toMatchObject compares the length of arrays too, so this also proves that two clicks made one
  // order.
  expect(orders).toMatchObject([{ payPrice: 250, productList: [{ info: { price: 120, payNum: 2 } }] }])

  // The factory has 200 of it, and 10 for bringing both.
  const earned = services.world.incomes.where(({ orderId }) => orderId === orders[0]!.orderId)
  // The income leaves the freight out: 2 * 120 is 240, of which 40 remain after the factory's 200.
  expect(earned).toMatchObject([{ userId: shop.id, payPrice: 240, price: 40 }])

  const note = { businessId: orders[0]!.infoId, businessType: 'track', pid: 0 }
  const comment = (who: Person, content: string) =>
    ask(`${services.url}/api/front/generalComment/add`, 'POST', who.login, {
      ...note,
      content,
      images: '',
      videoUrl: '',
    })
  expect(await comment(shop, ' 已发货')).toMatchObject({ code: 200 })
  // The factory may not write on the order's track, though it supplies the goods.
  expect(await comment(factory, '看不到')).toMatchObject({ code: 403 })
})
