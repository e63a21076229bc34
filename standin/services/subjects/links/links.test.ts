import { beforeAll, expect, test } from 'vitest'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import type { Quote } from '../demands/records'
import { answerDemands } from '../demands/quotes/suppliers'

const services = servicesForTests()
let shop: Person

beforeAll(async () => {
  shop = await signedIn(services.url, '13800000001', 2)
  answerDemands(services.world)
})

const share = (body: object) =>
  ask<number>(`${services.url}/api/front/share/record/addFindProductShareRecord`, 'POST', shop.login, body)
const open = async (page: string, id: number, form?: Record<string, string>) => {
  const address = `${services.url}/mobile/subPackages/${page}?id=${id}`
  return (await fetch(address, { method: form && 'POST', body: form && new URLSearchParams(form) })).text()
}

test('a link takes goods that are for sale at a price, and one order, which keeps its price until it is paid', async () => {
  const { quotes, quotedProducts, addresses, goodsOrders, incomes } = services.world
  const sold = quotes.find(({ quoteType, delivered, deleteFlag }) => quoteType === 1 && delivered && !deleteFlag)!
  const own =
    addresses.find(({ userId }) => userId === shop.id) ??
    addresses.add({ ...addresses.get(12)!, id: undefined, userId: shop.id })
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
  quotedProducts.change(product, { attrValue: [{ ...entry!, price: undefined }] })
  expect(await order(sold)).toMatchObject({ message: '所选商品已下架或尚未定价' })
  quotedProducts.change(product, { attrValue: [entry!] })

  const id = (await order(sold)).data!
  const twice = (choice: string) => Promise.all([1, 2].map(() => open('product_order/order', id, { choice })))
  await twice('order')
  quotedProducts.change(product, { attrValue: [{ ...entry!, price: entry!.price! + 100 }] })
  await twice('pay')
  const orders = goodsOrders.where(({ shareId }) => shareId === id)
  expect(orders).toMatchObject([{ paid: true, proTotalPrice: entry!.price! * 2 }])
  expect(incomes.where(({ orderId, userId }) => orderId === orders[0]!.orderId && userId === shop.id)).toMatchObject([
    { payPrice: entry!.price! * 2 },
  ])
})

test('suppliers outside quote as often as an inquiry allows', async () => {
  const { childDemands, demandLines, quotes } = services.world
  const demand = childDemands.find(({ type, ended }) => type === 1 && !ended)!
  const line = demandLines.find(({ childDemandId }) => childDemandId === demand.id)!
  const subject = { quoteType: 1, tagId: '', tagName: '', categoryId: '', categoryName: '' }
  const inquiry = { shareType: 1, efficaciousTime: 1, number: 1 }
  const id = (await share({ ...inquiry, addRequestList: [{ ...subject, childMaterialsRelIds: String(line.id) }] }))
    .data!
  const before = quotes.where(({ lineId }) => lineId === line.id).length
  const page = 'product_quote/index'
  expect(await open(page, id, { [line.id]: '' })).toContain('请填写报价')
  await open(page, id, { [line.id]: '333.5' })
  expect(await open(page, id, { [line.id]: '300' })).toContain('该询价已结束')
  expect(quotes.where(({ lineId }) => lineId === line.id)).toHaveLength(before + 1)
})
