import * as v from 'valibot'
import type { IncomeRow } from '#contract/records/income'
import { only } from '../../http/allowed'
import { post } from '../../http/routes'
import { ids, maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { sumOf } from './balance'
import { incomeState } from './incomes'
import type { Income } from './records'
import { isFree, withdrawalNumber } from './withdrawing'

const kinds = {
  inTransitIncome: 'inTransit',
  settlementIncome: 'settled',
  total: 'withdrawn',
} as const
const incomeType = v.picklist(Object.keys(kinds) as (keyof typeof kinds)[])

/**
 * Income of one kind. Nothing of the platform's own is ever withdrawn: all of it stays in its balance, whatever is asked
 * for.
 */
function earned({ incomes }: World, { id, role }: User, kind: keyof typeof kinds, sources: number[]) {
  const isPlatform = role === 'SYSTEM_ADMIN'
  const isKind = (income: Income) =>
    isPlatform ? incomeState(income) !== 'refunded' : incomeState(income) === kinds[kind]
  return incomes.where(
    (income) =>
      income.userId === (isPlatform ? 0 : id) &&
      (!sources.length || sources.includes(income.sourceType)) &&
      isKind(income),
  )
}

/** Goods of a shop are found in the libraries by the model that they have there, if they have one. */
const modelOf = ({ products, materials }: World, productId = 0) =>
  materials.get(products.get(productId)?.materialId ?? 0)?.goodsId

function incomeView(world: World, { id, orderId, skuId, goodsId, sourceType, ...income }: Income): IncomeRow {
  const { image, productName, cateName, createTime, goodsLxuName, payPrice, price, withdrawalId } = income
  const withdrawal = world.withdrawals.get(withdrawalId ?? 0)
  return {
    id,
    image,
    productName,
    cateName,
    createTime,
    linkId: orderId,
    goodsLxuName,
    payPrice: payPrice.toFixed(2),
    price: price.toFixed(2),
    withdrawalNo: withdrawal && withdrawalNumber(withdrawal),
    // Asked for is asked for, whether the invoice is there or not.
    status: withdrawal?.status === 6 ? 0 : withdrawal?.status,
    skuId: skuId?.toString(),
    goodsId: (sourceType === 11 ? modelOf(world, goodsId) : goodsId)?.toString(),
  }
}

const materials = [21]

/** What users earn by their materials, and the platform by everything that is sold. */
export default (world: World) => [
  post(
    '/api/front/user/brokerage/list',
    v.looseObject({ incomeType, identityType: maybe(text), keywords: maybe(text), sourceTypeList: maybe(ids) }),
    (call) => {
      const { incomeType, identityType, keywords, sourceTypeList } = call.body
      const isPlatform = identityType === 'PLATFORM_BALANCE'
      if (isPlatform) only(call.me, 'SYSTEM_ADMIN')
      const rows = earned(world, call.me, incomeType, sourceTypeList ?? (isPlatform ? [] : materials)).filter(
        ({ orderId, productName }) => mentions(keywords, orderId, productName),
      )
      const latestFirst = rows.toSorted((a, b) => b.createTime.localeCompare(a.createTime) || b.id - a.id)
      return call.page(latestFirst, (income) => incomeView(world, income))
    },
  ),
  post('/api/front/user/brokerage/getMyIncomeCateList', v.object({ incomeType }), ({ me, body }) => {
    const rows = earned(world, me, body.incomeType, me.role === 'SYSTEM_ADMIN' ? [] : materials)
    // What a withdrawal asks for already can't be asked for once more.
    const counted = body.incomeType === 'settlementIncome' ? rows.filter(isFree) : rows
    return {
      totalAmount: sumOf(counted).toFixed(2),
      ids: counted.map(({ id }) => id),
    }
  }),
]
