/*
 * Lays out example demands of customers, lets factories quote for them and turns some of the
 * quotes into orders. Each round publishes one demand and hands two in three on to ask, which
 * stores inquiries and quotes in the world. The delivered quotes are gathered only after the last
 * round, because the orders are made from what the rounds have stored. Times are counted from the
 * moment of seeding.
 */
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { supplierUserOf } from '../account/companies'
import { brandsOf } from '../demands/quotes/quoteBrands'
import { settledAfter } from '../orders/placeOrder'
import { addItems } from '../platform/dictionaries'
import { orderFound, publish } from './customer'
import { bestFor } from './recommending'
import type { FindDemand } from './records'

/**
 * Code of these four is used below, such as the price lists that bestFor searches, so their
 * records have to be there first.
 */
export const after = ['platform', 'demands', 'orders', 'brandProducts']

/**
 * Entries go by position, so a wish with a quantity but no price has to spell out undefined.
 */
const wishes: [description: string, pictures: string[], price?: number, quantity?: number][] = [
  [
    '想找一盏和图片相近的藤编落地灯，高度 1.6 米左右，暖光，放在阅读角',
    ['floorLamp-c8a070-3', 'floorLamp-d8b890-8'],
    600,
  ],
  ['中古风云石吊灯，直径不超过 60 厘米，餐桌上方两盏', ['pendant-e8dcc0-5'], 1200, 2],
  ['奶油风的亚麻三人位沙发，坐深要够，猫抓不易勾丝', ['sofa-d8cbb8-7', 'sofa-e0d4c4-9', 'sofa-cbbba4-4'], 4500],
  ['手工拉坯的大号陶罐，粗陶质感，放玄关', ['vase-a88868-6'], undefined, 3],
  ['黑胡桃圆茶几，直径 90 厘米，圆角，家里有小朋友', ['coffeeTable-6b4a34-2'], 1800],
  ['老式黄铜门把手，民国样式，六套', [], 120, 6],
]

export function seed(world: World) {
  // What a factory's quote is filed under, and the commission on it in percent.
  addItems(world, 'INQUIRY_CONFIG', { DEFAULT_CATEIDS: '1069', DEFAULT_COMMISSION_RATE: '10' })

  const customers = world.users.where(({ role }) => role === 'USERS')
  // The shop looks for most of them, others for a few.
  for (let index = 0; index < 28; index++) {
    const [description, pictures, intendedPrice, quantity = 1] = wishes[index % wishes.length]!
    const customer = customers[index % customers.length]
    // Without customers the remainder by 0 is NaN and finds nobody, so seeding ends here, before
    // any order.
    if (!customer) return
    // Of seven demands in a row, index 5 goes to shop 2, index 6 to shop 5 and the rest to shop 3.
    // Deadlines lie ahead: index 1 gets daysAgo(-39), 39 days from now, and every fourth demand
    // has none.
    const demand = publish(
      world,
      {
        userId: customer.id,
        orgId: { 5: 2, 6: 5 }[index % 7] ?? 3,
        description,
        pictures: pictures.map((picture) => drawn(`goods/${picture}`)),
        intendedPrice,
        quantity,
        quoteDeadline: index % 4 ? daysAgo(index - 40) : undefined,
      },
      daysAgo(28 - index),
    )
    if (index % 3 < 2) ask(world, demand, 27 - index)
  }
  const offers = world.findQuotes.where(({ delivered, demandId }) => delivered && demandId > 4)
  // Takes the quotes at places 0, 3, 6 and so on. The first order is 12 days old with status 2,
  // the second 10 days old with status 1, and later ones have status 0.
  for (const [index, quote] of offers.filter((_, at) => at % 3 === 0).entries()) {
    const createTime = daysAgo(12 - index * 2)
    const status = ([2, 1, 0] as const)[index] ?? 0
    const order = world.goodsOrders.change(orderFound(world, quote), { createTime, payTime: createTime, status })
    for (const income of world.incomes.where(({ orderId }) => orderId === order.orderId))
      world.incomes.change(income, { createTime, ...(status === 2 && { settlesAt: settledAfter(Date.now()) }) })
    // Follow-ups point to the order's id, while incomes are found by its orderId.
    const told = { orderId: order.id, userId: world.users.find(({ orgId }) => orgId === order.orgId)?.id ?? 0 }
    for (const content of ['已与工厂确认颜色和尺寸，预计 20 天发货', '工厂发来打样照片，客户满意'])
      world.followUps.add({ ...told, content, images: quote.product.image ?? '', videoUrl: '', createTime })
  }
}

/** Factories were asked, and those that have something like it have quoted. */
function ask(world: World, demand: FindDemand, days: number) {
  const { orgs, findInquiries, findQuotes, findDemands } = world
  for (const { id: orgId, shortName } of orgs.where(({ type }) => type === 'SUPPLIER_STORE').slice(0, 3)) {
    const [brand] = brandsOf(world, supplierUserOf(world, orgId)?.id ?? 0)
    // Stored before an offer is looked for, so a factory that quotes nothing still counts as
    // asked.
    findInquiries.add({ demandId: demand.id, orgId, createTime: daysAgo(days) })
    const offer = bestFor(world, orgId, demand)
    // Some haven't looked yet.
    if (!offer || (demand.id + orgId) % 4 === 0) continue
    const { storeName, image = '', productSpecifications: suk = '', supplyPrice: cost = 0, salesPrice: price } = offer
    const pictures = image.split(',')
    // A quote holds for 30 days from its own time, so one that is 27 days old has 3 left.
    findQuotes.add({
      demandId: demand.id,
      orgId,
      createTime: daysAgo(days),
      validityTime: daysAgo(days - 30),
      delivered: demand.id % 3 === 1,
      product: {
        storeName,
        image: pictures[0] ?? '',
        sliderImage: JSON.stringify(pictures),
        supplierBrandId: brand?.id,
        supplierBrandName: brand?.brandName ?? shortName,
        unitName: '件',
        brandAddPoint: 10,
        attrValue: [{ suk, attrValue: JSON.stringify({ 规格: suk }), cost, price, suggestPrice: price }],
        storeProductExtend: { freightAmount: 60, installAmount: 0, remark: '', supplyDay: 30, attachmentUrl: '' },
      },
    })
  }
  findDemands.change(demand, { status: 2 })
}
