/*
 * Seeds sales, purchases and withdrawals by running `sell`, `refund` and the steps of
 * withdrawing.ts, then sets the times of what they made back into the past. The order matters: a
 * refund has to come while the income is in transit, so before its sale is aged, and withdrawals
 * come after a seller's sales, whose incomes they ask for. `seedSale` serves both sellers and the
 * first user's purchases, and each withdrawal builds on what the ones before it left free.
 */
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstUserId, type User } from '../account/records'
import { book, cents, sumOf } from './balance'
import type { IncomeSource } from '#contract/records/income'
import type { Material } from '../publishing/records'
import type { Income, WithdrawalRecord } from './records'
import { refund } from './refund'
import { orderNumber, priced, sell } from './sell'
import { applyFor, approve, handInInvoice, isFree, payOut, turnDown } from './withdrawing'

/** How far a withdrawal has come, and whether it has an invoice. */
type Life = `${WithdrawalRecord['type']} ${'asked' | 'handed in' | 'approved' | 'paid' | 'refused'}`

/** What sellers have asked for, each from the oldest on. Whoever has nothing under way may ask again. */
const lives: Life[][] = [
  ['company paid', 'person paid', 'person refused'],
  ['person paid', 'company paid', 'company asked'],
  ['company refused', 'company handed in'],
  ['company paid', 'company paid', 'person asked'],
  ['person refused', 'company approved'],
  ['company paid', 'person approved'],
]
const sales = 48

/** What designers and brands have sold to each other: some of it is settled, some withdrawn, some refunded. */
export function seedSales(world: World) {
  const { users, materials } = world
  const brands = users.where(({ role }) => role === 'SUPPLIER_ADMIN')
  const buyers = users.where(({ role }) => role === 'INDIVIDUAL_MEMBER')
  // The place in this list picks the row of `lives`, so there are no more sellers than rows.
  const sellers = [users.get(firstUserId), ...brands].slice(0, lives.length)
  for (const [place, seller] of sellers.entries()) {
    if (!seller) continue
    const goods = materials
      .where(({ ownerId, status, price }) => ownerId === seller.id && status === 'passed' && price > 0)
      .slice(0, sales)
    for (const [index, material] of goods.entries()) {
      // Each seller starts five buyers further on than the last. Without buyers the index is NaN,
      // and no sale is made.
      const buyer = buyers[(index + place * 5) % buyers.length]
      // Ages fall from 12 days for the first material to a quarter of a day for the 48th. Those at
      // 15, 31 and 47 are refunded.
      if (buyer) seedSale(world, buyer, [material], { age: (sales - index) / 4, comesBack: index % 16 === 15 })
    }
    // The first was asked for three days ago, the third one day ago.
    for (const [index, life] of (lives[place] ?? []).entries()) seedWithdrawal(world, seller, 21, life, 3 - index)
  }
}

/** What the first user has: one to three materials an order, all but those that can't be had any more. */
export function seedPurchases(world: World) {
  const { users, assets, materials } = world
  const buyer = users.get(firstUserId)
  if (!buyer) return
  const bought = assets.where(({ userId, skuId, orderId }) => {
    const { status, price = 0, ownerId } = materials.get(skuId) ?? {}
    return userId === buyer.id && !orderId && status === 'passed' && price > 0 && ownerId !== buyer.id
  })
  for (let index = 0; index < bought.length; index += (index % 3) + 1) {
    const order = bought.slice(index, index + (index % 3) + 1)
    // The sale hands the same materials out again, this time with an order number, so the old
    // entries go first.
    for (const asset of order) assets.remove(asset)
    const goods = order.flatMap(({ skuId }) => materials.get(skuId) ?? [])
    seedSale(world, buyer, goods, { age: bought.length - index, comesBack: false })
  }
}

function seedSale(
  world: World,
  buyer: User,
  goods: Material[],
  { age, comesBack }: { age: number; comesBack: boolean },
) {
  const { incomes, assets, bills, materialOrders } = world
  const createTime = daysAgo(age)
  const ids = goods.map(({ id }) => id)
  const linkId = `CZ${buyer.id}${ids[0]}`
  const number = sumOf(goods)
  // Puts in just what the goods cost, before `sell` needs it.
  book(world, buyer.id, { type: 'pay_recharge', number, linkId })
  const sale = sell(world, buyer, goods.map(priced))
  const orderId = orderNumber(sale)
  // Must come before the times are set back: `refund` refuses once an income's `settlesAt` has
  // passed.
  if (comesBack) for (const id of ids) refund(world, sale, id)
  materialOrders.change(sale, { createTime })
  // Looks only at the newest bills: the recharge, the purchase and one refund for each material.
  // Where nothing was refunded this reaches older bills too, which the check of `linkId` leaves
  // alone.
  for (const bill of bills.all().slice(-2 - ids.length))
    if ([linkId, orderId].includes(bill.linkId)) bills.change(bill, { add_time: createTime })
  for (const asset of assets.where((one) => one.orderId === orderId)) assets.change(asset, { createTime })
  // `settlesAt` moves back by as many days as the sale is old, so older sales come out as settled
  // and the latest can still be in transit.
  for (const income of incomes.all().slice(-2 * ids.length))
    if (income.orderId === orderId)
      incomes.change(income, { createTime, settlesAt: income.settlesAt - age * 86_400_000 })
}

const enough = 120

/** Somebody asks for the oldest that they can, and the platform's administrator does the rest. */
export function seedWithdrawal(world: World, seller: User, sourceType: IncomeSource, life: Life, age: number) {
  const { users, accounts, incomes, withdrawals, withdrawalEntries } = world
  const operator = users.find(({ role }) => role === 'SYSTEM_ADMIN')
  const free = incomes.where(
    (income) => income.userId === seller.id && income.sourceType === sourceType && isFree(income),
  )
  const asked: Income[] = []
  let price = 0
  // Takes whole incomes until the sum reaches `enough`: of incomes of 50 each it takes three,
  // which makes 150.
  for (const income of free) {
    if (price >= enough) break
    asked.push(income)
    price = cents(price + income.price)
  }
  // With too little free, this withdrawal is left out and nothing is changed.
  if (!operator || price < enough) return
  // Splits at the first space only, since a state can have two words: `company handed in` gives
  // `company` and `handed in`.
  const [type, state] = life.split(/ (.*)/) as [WithdrawalRecord['type'], string]
  const phone = accounts.get(seller.accountId)?.phone ?? ''
  const { id } = applyFor(world, seller, {
    sourceType,
    type,
    payee: { realName: seller.realName, bankCode: `62220212${phone}`, bankName: '中国工商银行杭州钱江支行' },
    mark: type === 'company' ? '' : '请转入工资卡',
    incomeIds: asked.map((income) => income.id),
    price,
  })
  const invoice = { urls: 'files/documents/增值税发票.pdf', names: '增值税发票.pdf' }
  if (type === 'company' && state !== 'asked') handInInvoice(world, seller, id, invoice)
  if (state === 'refused') turnDown(world, operator, id, '收款账号与收款人名称不符，请核对后重新申请')
  // What is paid goes through approval first, so `paid` takes both steps.
  if (state === 'approved' || state === 'paid') approve(world, operator, id)
  if (state === 'paid') payOut(world, operator, id, { urls: drawn(`receipts/${id}`), names: '电子回单.svg' })

  const withdrawal = withdrawals.get(id)
  const createTime = daysAgo(age)
  // Only a withdrawal that has a `settleTime` gets a new one, a day after it was asked for.
  if (withdrawal) withdrawals.change(withdrawal, { createTime, settleTime: withdrawal.settleTime && daysAgo(age - 1) })
  // Its entries follow each other by six hours: for an age of 3 they lie 3, 2.75 and 2.5 days
  // back.
  for (const [step, entry] of withdrawalEntries.where(({ withdrawalId }) => withdrawalId === id).entries())
    withdrawalEntries.change(entry, { createTime: daysAgo(age - step / 4) })
}
