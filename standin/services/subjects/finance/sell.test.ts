/*
 * Runs sales of materials and of local goods against one service for tests, partly over HTTP and
 * partly by calling functions on the world behind it. The tests share that world and one signed-in
 * designer, so they look their records up by conditions and set up owners, prices and balances
 * themselves. Each then compares what the users were answered with what wallets, bills, incomes
 * and assets hold.
 */
import { beforeAll, expect, test } from 'vitest'
import type { MaterialOrder } from '#contract/records/income'
import type { MaterialPreOrder } from '#contract/records/order'
import type { ShareRecord } from '#contract/records/share'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { payOrder, placeOrder } from '../orders/placeOrder'
import type { User } from '../account/records'
import { balanceOf, book } from './balance'

const services = servicesForTests()
let designer: Person

beforeAll(async () => {
  designer = await signedIn(services.url, '13800000001')
})

/** Signs somebody in, under the role that they have there. */
function enter({ id, accountId }: User) {
  const { accounts, users } = services.world
  // An account can have several users, one for each role. The position of this user among them
  // tells signedIn which of the roles to enter with.
  const roles = users.where((user) => user.accountId === accountId)
  return signedIn(
    services.url,
    accounts.get(accountId)!.phone,
    roles.findIndex((user) => user.id === id),
  )
}

/**
 * Adds prices without rounding, so a float residue may stay in the total. That is why sums of
 * incomes are compared with toBeCloseTo below.
 */
const sum = (rows: { price: number }[]) => rows.reduce((total, { price }) => total + price, 0)

test('what a designer buys is paid once, and its seller and the platform share the price', async () => {
  const { world, url } = services
  const { assets, materials, incomes, wallets, bills } = world
  // A material that nobody has yet and that somebody other than the designer uploaded. With
  // ownerId above 0 its price is split between two receivers instead of going to the platform
  // alone.
  const free = materials.find(
    ({ id, price, status, ownerId }) =>
      price > 0 &&
      status === 'passed' &&
      ownerId > 0 &&
      ownerId !== designer.id &&
      !assets.find(({ skuId }) => skuId === id),
  )!
  const buy = () => ask(`${url}/buyer/asset/buyOption`, 'POST', designer.buyer, { goodsSkuId: free.id })
  const earned = () => incomes.where(({ skuId }) => skuId === free.id)

  // The balance is set one cent short, whatever the designer had before. The refusal must leave
  // both the incomes and the balance as they were.
  wallets.change(wallets.get(designer.id)!, { balance: free.price - 0.01 })
  expect(await buy()).toMatchObject({ code: 500, message: '余额不足，请充值' })
  expect([earned(), balanceOf(world, designer.id)]).toEqual([[], free.price - 0.01])

  // The missing cent comes by a bill, which brings the balance to exactly the price.
  book(world, designer.id, { type: 'pay_recharge', number: 0.01, linkId: 'CZ' })
  // The elements are awaited one after the other, so the second purchase meets the result of the
  // first and is refused.
  expect([(await buy()).code, (await buy()).code]).toEqual([31_019, 500])
  expect(balanceOf(world, designer.id)).toBe(0)
  // At a price of 20, earn keeps 2 for the platform and gives 18 to the seller, which add up to 20
  // again.
  expect(sum(earned())).toBeCloseTo(free.price, 2)
  // The seller's share is added first, then the platform's, which stands under user 0.
  expect(earned().map(({ userId }) => userId)).toEqual([free.ownerId, 0])
  // The buyer's bill shows the full price, not one of the shares.
  expect(bills.all().at(-1)).toMatchObject({ number: free.price, userId: designer.id })
})

test("a company pays what its member's order showed, and the goods belong to the project's creator", async () => {
  const { world, url } = services
  const { projects, payers, users, assets, materials, bills, incomes } = world
  const { staffId, payerId } = payers.all()[0]!
  const staff = users.get(staffId)!
  const member = await enter(staff)
  const creator = users.find(({ role, orgId }) => role === 'INDIVIDUAL_MEMBER' && !orgId)!
  // Four materials: the creator will buy one, one will be withdrawn, and two are left for the
  // company to pay.
  const goods = materials.where(({ price, status }) => price > 0 && status === 'passed').slice(200, 204)
  const project = projects.find(({ ownerId }) => ownerId === designer.id)!
  // The project goes to the creator and the member only assists, so the one who orders, the one
  // who pays and the one who receives the goods are different users.
  projects.change(project, { ownerId: creator.id, assistIds: [member.id] })

  const dmInfoList = goods.map(({ model }) => ({ dmId: model.id, dmClass: model.class }))
  const ordered = await ask<string>(`${url}/buyer/liveScene/api/buyMaterialPreOrder`, 'POST', member.buyer, {
    projectId: project.id,
    dmInfoList,
  })
  const preOrderSn = ordered.result
  // Fetches the order anew at each call, because its amount changes between the steps.
  const read = () =>
    ask<MaterialPreOrder>(`${url}/buyer/material/api/getPreOrderBuSn?preOrderSn=${preOrderSn}`, 'GET', member.buyer)
  const order = await read()
  expect(order.result!.amount).toBe(sum(goods))
  expect(order.result!.memberIsEqual).toBe(false)

  const pay = () =>
    ask(`${url}/buyer/material/api/placePreOrderBySn`, 'POST', member.buyer, { preOrderSn, payOnBehalf: true })
  // In the meantime the creator buys one of them, another is withdrawn, and all others become dearer.
  const [first, second, ...rest] = goods
  // These changes go straight to the world after the order was made, so the payment meets goods
  // other than those ordered.
  for (const one of rest) materials.change(one, { price: one.price + 10 })
  assets.add({ userId: creator.id, skuId: first!.id, createTime: '' })
  materials.change(second!, { status: 'down' })
  // Both goods that can't be sold any more are named in one refusal, in the order of the goods,
  // and nothing is paid yet.
  expect((await pay()).message).toBe(`“${first!.goodsName}”、“${second!.goodsName}”已购买或下架，请核对金额后重新支付`)
  // After the refusal the order comes to the two that are left, and this new amount is what the
  // next payment takes.
  const amount = Number((await read()).result!.amount)
  expect(amount).toBeCloseTo(sum(rest), 2)
  // The payer gets the amount on top of what was there, so the check below compares with the
  // balance before and not with 0.
  book(world, payerId, { type: 'pay_recharge', number: amount, linkId: 'CZ' })
  const before = [balanceOf(world, payerId), balanceOf(world, staffId)]
  expect([(await pay()).code, (await pay()).code]).toEqual([31_019, 500])
  // Only the payer's balance falls. The one of the staff member who ordered stays exactly the
  // same.
  expect([balanceOf(world, payerId), balanceOf(world, staffId)]).toEqual([
    expect.closeTo(before[0]! - amount, 2),
    before[1],
  ])
  const bill = bills.all().at(-1)!
  // The bill belongs to the payer but names the member who caused it.
  expect(bill).toMatchObject({ userId: payerId, number: amount, staffUserName: staff.realName })
  // The bill's linkId is the order's number, which every income of that order carries. Seller and
  // platform shares of both goods together make up the amount.
  expect(sum(incomes.where(({ orderId }) => orderId === bill.linkId))).toBeCloseTo(amount, 2)
  expect(rest.every(({ id }) => assets.find(({ skuId, userId }) => skuId === id && userId === creator.id))).toBe(true)
  // The member, the payer and the creator each find the same order first in their own list.
  for (const { login } of [member, await enter(users.get(payerId)!), await enter(creator)]) {
    const orders = await ask<{ list: MaterialOrder[] }>(`${url}/api/front/user/order/list`, 'GET', login)
    expect(orders.data!.list[0]).toMatchObject({ orderId: bill.linkId, payPrice: amount.toFixed(2) })
  }
})

test('a link of local goods waits for its review, then takes one order, and the shop earns by it', async () => {
  const { world, url } = services
  const shop = await signedIn(url, '13800000001', 2)
  const waiting = world.shares.find(({ waiting: isWaiting, orgId }) => Boolean(isWaiting) && orgId === 3)
  const path = `${url}/api/front/share/record`
  const { data } = await ask<{ list: ShareRecord[] }>(`${path}/shareRecordPage`, 'POST', shop.login, {
    shareType: 3,
    shareStatus: '3',
    isQueryProduct: true,
    limit: 50,
  })
  const link = data!.list.find(({ id }) => id === waiting?.id)
  expect(link).toMatchObject({ shareStatus: 3, useNumber: 0 })
  const customer = world.users.find(({ role }) => role === 'USERS')!
  // Reads the share again at each call, so that it sees the review and the earlier order. It is a
  // function because toThrow has to call it itself.
  const order = () => payOrder(world, placeOrder(world, world.shares.get(link!.id)!, customer))
  expect(order).toThrow('该链接已失效')
  const pass = () => ask(`${path}/updateShareStatus/${link!.id}`, 'PUT', shop.login)
  // A link can be passed once; the second try finds it no longer waiting.
  expect([(await pass()).code, (await pass()).code]).toEqual([200, 500])
  const { orderId, payPrice } = order()
  expect(order).toThrow('该链接已失效')
  const shown = await ask<ShareRecord>(`${path}/getShareRecord/${link!.id}`, 'GET', shop.login)
  expect(shown.data).toMatchObject({ useNumber: 1, storeOrder: { orderId, totalPrice: payPrice, paid: true } })
  // toMatchObject also compares the length of arrays, so this single row means that the order
  // brings no second income, such as one for the platform.
  expect(world.incomes.where((income) => income.orderId === orderId)).toMatchObject([
    { userId: shop.id, sourceType: 11 },
  ])

  // Whoever sees the link sees what was ordered.
  const project = world.projects.get(shown.data!.projectId!)!
  // Two users of the same role, of whom one is added to the project. A difference in the answers
  // then comes from the project and not from the role.
  const [consultant, stranger] = world.users.where(({ role }) => role === 'SHIZHUANG_GUWEN')
  world.projects.change(project, { assistIds: [...project.assistIds, consultant!.id] })
  const codes = [consultant!, stranger!].map(async (user) => {
    const { login } = await enter(user)
    return (await ask(`${url}/api/front/order/detail/${orderId}`, 'GET', login)).code
  })
  // Promise.all keeps the order of the users, whichever request ends first.
  expect(await Promise.all(codes)).toEqual([200, 403])
})
