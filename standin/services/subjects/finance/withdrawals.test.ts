/*
 * Takes withdrawals through their whole life over HTTP, and then checks the sums of the book after
 * a long mix of deeds. The first test tries each step out of turn and by the wrong people; the
 * second buys, refunds, withdraws and lets days pass in a mixed order. Both use the same world, so
 * what the first leaves behind is part of what the second starts with, and its checks compare
 * records with each other instead of with fixed amounts.
 */
import { beforeAll, expect, test } from 'vitest'
import type { IncomeRow } from '#contract/records/income'
import type { Rows } from '#contract/records/rows'
import type { Withdrawal } from '#contract/records/withdrawal'
import { dice } from '../../pictures/canvas'
import { servicesForTests } from '../../servicesForTests'
import { ask, type Person, signedIn } from '../../testClient'
import { book, cents } from './balance'
import { refund } from './refund'

const services = servicesForTests()
let designer: Person
let brand: Person
let operator: Person

beforeAll(async () => {
  const { url } = services
  designer = await signedIn(url, '13800000001')
  brand = await signedIn(url, '13800000004')
  operator = await signedIn(url, '13800000008')
})

const tell = (who: Person, path: string, body: object) => ask(`${services.url}${path}`, 'POST', who.login, body)
const update = (who: Person, body: object) => tell(who, '/api/front/user/withdrawal/update', body)
const decide = (who: Person, body: object) => tell(who, '/api/front/user/withdrawal/apply', body)
/**
 * Rounds the total to cents, so that sums of different rows can be compared exactly with toBe.
 */
const sumOf = (rows: { price: number }[]) => cents(rows.reduce((sum, { price }) => sum + price, 0))
/**
 * Gives the total of one kind of income as the user's page gets it, with the ids that a withdrawal
 * has to name.
 */
const subtotal = async (who: Person, incomeType: string) => {
  const { data } = await ask<{ totalAmount: string; ids: number[] }>(
    `${services.url}/api/front/user/brokerage/getMyIncomeCateList`,
    'POST',
    who.login,
    { incomeType },
  )
  return data!
}

async function withdraw(who: Person, withdrawalType: Withdrawal['withdrawalType'], change: object = {}) {
  // By default asks for everything that is free, with the matching amount. What is in change comes
  // last in the request and replaces single fields, to make it wrong on purpose.
  const { totalAmount, ids } = await subtotal(who, 'settlementIncome')
  const asked = { withdrawalType, extractBrokerageType: 'material', extractType: 'bank', mark: '', ids: ids.join() }
  const payee = { cardum: '6222021234', name: '林书瑶', bankName: '工商银行' }
  return tell(who, '/api/front/extract/cash', { ...asked, ...payee, money: Number(totalAmount), ...change })
}
/**
 * Looks into the world at each call, so it shows the present status and not the one at the time of
 * applying.
 */
const latest = (who: Person) => services.world.withdrawals.where(({ userId }) => userId === who.id).at(-1)!

test('a withdrawal takes one way, and at each step only whose turn it is goes on', async () => {
  const before = await subtotal(designer, 'settlementIncome')
  // An income of the other seller, which the designer must not be able to withdraw.
  const foreign = services.world.incomes.find(({ userId }) => userId === brand.id)!.id
  // Neither another amount than it comes to, nor somebody else's income, nor less than 100.
  for (const change of [{ money: 1000 }, { ids: `${before.ids.join()},${foreign}` }, { ids: before.ids[0], money: 0 }])
    expect((await withdraw(designer, 'company', change)).code).toBe(500)
  expect((await withdraw(designer, 'company')).code).toBe(200)
  // The incomes are taken from the moment of asking, long before the money is paid.
  expect(await subtotal(designer, 'settlementIncome')).toEqual({ totalAmount: '0.00', ids: [] })

  const { id } = latest(designer)
  // Every step is a function, so that it can be tried again in each state. Some are legal steps
  // and the others the same ones by the wrong person or with something lacking.
  const steps = {
    invoice: () => update(designer, { id, invoiceUrl: 'files/a.pdf,files/b.pdf', invoiceName: 'a.pdf,b.pdf' }),
    'foreign invoice': () => update(brand, { id, invoiceUrl: 'files/a.pdf', invoiceName: 'a.pdf' }),
    'own approval': () => decide(designer, { id, status: 1 }),
    refusal: () => decide(operator, { id, status: -1, backMessage: '账号有误' }),
    'refusal without a reason': () => decide(operator, { id, status: -1, backMessage: ' ' }),
    approval: () => decide(operator, { id, status: 1 }),
    'own payment': () => update(designer, { id, settleVoucherUrl: 'files/c.png', settleVoucherName: 'c.png' }),
    payment: () => update(operator, { id, settleVoucherUrl: 'files/c.png', settleVoucherName: 'c.png', status: 5 }),
  }
  /** Tries every step but these, then takes the first of them. */
  async function only(...names: (keyof typeof steps)[]) {
    // The illegal steps come first and must all fail without moving the withdrawal; otherwise the
    // legal one after them would fail too.
    const taken: string[] = []
    for (const [name, step] of Object.entries(steps))
      if (!names.includes(name as keyof typeof steps) && (await step()).code === 200) taken.push(name)
    expect(taken).toEqual([])
    // Only the first name is carried out. Further names are steps that would succeed as well and
    // are therefore left out of the tries.
    expect((await steps[names[0]!]()).code).toBe(200)
  }
  await only('invoice')
  // At the audit both decisions are possible. The refusal is taken, and the approval is only
  // excused from failing.
  await only('refusal', 'approval')
  // What was refused is free, and doesn't come to life again.
  expect(await subtotal(designer, 'settlementIncome')).toEqual(before)
  // A refused withdrawal is at its end: no step by anybody moves it again.
  for (const step of Object.values(steps)) expect((await step()).code).toBeGreaterThan(200)

  // Two requests at the same time want the same incomes. One gets them, and the other must find a
  // withdrawal under way.
  const twice = await Promise.all([withdraw(designer, 'person'), withdraw(designer, 'person')])
  expect(twice.map(({ code }) => code).toSorted()).toEqual([200, 500])
  const again = latest(designer).id
  // Without an invoice a withdrawal starts at the audit, so it can be approved at once.
  expect((await decide(operator, { id: again, status: 1 })).code).toBe(200)
  expect(latest(designer).status).toBe(4)
  // No status is sent here: the voucher alone makes it a payment.
  expect(
    (await update(operator, { id: again, settleVoucherUrl: 'files/c.png', settleVoucherName: 'c.png' })).code,
  ).toBe(200)
  expect(latest(designer)).toMatchObject({ status: 5, settleTime: expect.any(String) })
})

test('after 200 purchases, refunds and withdrawals in any order, every sum of the book is right', async () => {
  const { world, url } = services
  const { bills, incomes, materialOrders, materials, wallets, withdrawals } = world
  const buyers = [await signedIn(url, '13800000002', 1), await signedIn(url, '13800000001', 1)]
  for (const { id } of buyers) book(world, id, { type: 'pay_recharge', number: 3000, linkId: 'CZ' })
  const sellers = [designer, brand]
  // Only goods of the two sellers, so that the purchases give them something to withdraw.
  const goods = materials.where(
    ({ ownerId, status }) => status === 'passed' && sellers.some(({ id }) => id === ownerId),
  )
  const { of, between } = dice(7)

  const deeds = {
    // A purchase may be refused, for goods already bought or too small a balance. That comes back
    // as an answer and doesn't stop the run.
    buy: () =>
      ask(`${url}/buyer/asset/buyOption`, 'POST', of(buyers).buyer, { goodsSkuId: of(goods.slice(0, 400)).id }),
    refund() {
      // Picks among the twelve latest sales, whose incomes are the least likely to be settled
      // already.
      const sale = of(materialOrders.all().slice(-12))
      try {
        refund(world, sale, sale.items[0]!.skuId)
      } catch {
        // It was settled or refunded before.
      }
    },
    async withdraw() {
      const seller = of(sellers)
      await withdraw(seller, of(['company', 'person']))
      // If the application was refused, this is an earlier withdrawal of the seller, and the turns
      // below go on with that one.
      const { id } = latest(seller)
      const turns = [
        () => update(seller, { id, invoiceUrl: 'files/a.pdf', invoiceName: 'a.pdf' }),
        () =>
          decide(
            operator,
            of([
              { id, status: 1 },
              { id, status: -1, backMessage: '账号有误' },
            ]),
          ),
        () => update(operator, { id, settleVoucherUrl: 'files/c.png', settleVoucherName: 'c.png', status: 5 }),
      ]
      // Stops after a varying number of turns, so that withdrawals are left lying in different
      // states.
      for (const turn of turns.slice(0, between(0, 3))) await turn()
    },
    aDayPasses() {
      // Moves the due times instead of the clock. A sale settles after three days, so its income
      // is free after three of these deeds.
      for (const income of incomes.where(({ settlesAt }) => settlesAt > Date.now()))
        incomes.change(income, { settlesAt: income.settlesAt - 86_400_000 })
    },
  }
  // The world already holds records, so only the growth since here counts.
  const counts = [materialOrders.size, withdrawals.size, incomes.where(({ refunded }) => Boolean(refunded)).length]
  for (let turn = 0; turn < 200; turn++)
    await deeds[of(['buy', 'buy', 'buy', 'buy', 'refund', 'withdraw', 'withdraw', 'aDayPasses'] as const)]()
  // Each of the deeds has happened.
  expect(materialOrders.size).toBeGreaterThan(counts[0]! + 50)
  expect(withdrawals.size).toBeGreaterThan(counts[1]! + 5)
  expect(incomes.where(({ refunded }) => Boolean(refunded)).length).toBeGreaterThan(counts[2]! + 5)

  for (const { id, balance } of wallets.all()) {
    const own = bills.where(({ userId }) => userId === id)
    // Orders take money and all other bills bring it: 3000 recharged, 20 paid and 20 refunded give
    // 3000 again.
    const signed = own.map(({ type, number }) => ({ price: type === 'pay_order' ? -number : number }))
    // The id stands on both sides so that a failure shows whose wallet it is.
    expect([id, balance]).toEqual([id, sumOf(signed)])
    expect(balance).toBeGreaterThanOrEqual(0)
  }
  const ofMaterials = incomes.where(({ sourceType }) => sourceType === 21)
  // Refunded incomes stay in the book and are only marked, so all shares ever earned still equal
  // all orders ever placed.
  expect(sumOf(ofMaterials)).toBe(sumOf(materialOrders.all().map(({ amount }) => ({ price: amount }))))
  const refunds = bills.where(({ type }) => type === 'pay_refund').map(({ number }) => ({ price: number }))
  // What buyers got back is exactly what seller and platform lost by it.
  expect(sumOf(ofMaterials.filter(({ refunded }) => refunded))).toBe(sumOf(refunds))

  for (const seller of sellers) {
    const own = ofMaterials.filter(({ userId }) => userId === seller.id)
    const asked = withdrawals.where(({ userId }) => userId === seller.id)
    const underWay = asked.filter(({ status }) => [3, 4, 6].includes(status))
    // A seller has at most one withdrawal on its way, whatever the order of the deeds.
    expect(underWay.length).toBeLessThan(2)
    const [inTransit, free, withdrawn] = await Promise.all(
      ['inTransitIncome', 'settlementIncome', 'total'].map(async (kind) =>
        Number((await subtotal(seller, kind)).totalAmount),
      ),
    )
    expect(withdrawn).toBe(sumOf(asked.filter(({ status }) => status === 5)))
    // Each income that wasn't refunded is in exactly one place: in transit, free, asked for or
    // paid out. For instance 100, 200, 150 and 50 must make 500 earned; one counted twice or lost
    // would break this.
    expect(cents(inTransit! + free! + sumOf(underWay) + withdrawn!)).toBe(
      sumOf(own.filter(({ refunded }) => !refunded)),
    )
  }
  // The limit is far above the number of rows to expect, so that one page holds them all.
  const platform = await ask<Rows<IncomeRow>>(`${url}/api/front/user/brokerage/list`, 'POST', operator.login, {
    page: 1,
    limit: 10_000,
    incomeType: 'inTransitIncome',
    identityType: 'PLATFORM_BALANCE',
    sourceTypeList: [],
  })
  const kept = platform.data!.list.map(({ price }) => ({ price: Number(price) }))
  // The subtotal and the list are separate requests and must agree on the platform's part.
  expect((await subtotal(operator, 'inTransitIncome')).totalAmount).toBe(sumOf(kept).toFixed(2))
})
