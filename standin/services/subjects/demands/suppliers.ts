/*
 * Plays the suppliers: a demand that has waited longer than the patience gets made-up quotes the
 * next time answerDemands is called, as there is no timer. Prices and suppliers follow from ids
 * and the need's own price, not from chance. The answered flag keeps a later call from quoting the
 * same demand twice.
 */
import { alterPriceOf } from '#contract/quotes'
import type { World } from '../../world'
import { phoneOf } from '../account/views'
import type { ChildDemand, DemandLine } from './records'

/** Nobody outside can quote on this computer: suppliers do so by themselves, a little after they were asked. */
const patience = 15_000

const isDue = ({ answered, ended, createdAt }: ChildDemand) => !answered && !ended && Date.now() - createdAt > patience

/** Called before anything is shown that quotes change. */
export function answerDemands(world: World) {
  for (const demand of world.childDemands.where(isDue)) {
    for (const line of world.demandLines.where(({ childDemandId }) => childDemandId === demand.id)) {
      // Two suppliers of the platform answer, of whom one is chosen; nearby there is one.
      for (const rank of demand.type === 1 ? [0, 1] : [0]) quote(world, demand, line, rank)
    }
    // Set even if quote found no need or supplier and added nothing, so such a demand isn't tried
    // again.
    world.childDemands.change(demand, { answered: true })
  }
}

function quote(world: World, demand: ChildDemand, line: DemandLine, rank: number) {
  const { needs, orgs, users, quotedProducts, quotes, demands } = world
  const need = needs.get(line.needId)
  const suppliers = orgs.where(({ type }) => type === (demand.type === 1 ? 'SUPPLIER_STORE' : 'PROCURE_STORE'))
  // Rank 1 takes the supplier after that of rank 0, wrapping at the end; with a single supplier
  // both ranks get the same one. With none, the index is NaN and the result undefined.
  const supplier = suppliers[(line.id + rank) % suppliers.length]
  if (!need || !supplier) return
  const person = users.find(({ orgId }) => orgId === supplier.id)
  // A price of 1000 gives a cost of 600 and a wholesale price of 648 for rank 0, and 650 and 702
  // for rank 1. A missing or zero price counts as 600.
  const cost = Math.round((need.price || 600) * (0.6 + rank * 0.05))
  const wholesalePrice = Math.round(cost * 1.08)
  const smallAddPoint = 15
  const price = alterPriceOf(wholesalePrice, { smallAddPoint }) ?? cost
  const product = quotedProducts.add({
    storeName: need.productName ?? '',
    image: need.imgUrl ?? '',
    unitName: need.unit,
    supplierBrandName: need.brand || supplier.shortName,
    supplierUser: {
      orgName: supplier.name,
      legal: person?.realName ?? '',
      phone: phoneOf(world, person),
    },
    isShow: 1,
    platformAddPoint: 8,
    smallAddPoint,
    guideAddPoint: 0,
    smallGrossAmount: price - wholesalePrice,
    attrValue: [
      {
        id: 900_000 + line.id * 10 + rank,
        suk: need.attr || '默认规格',
        image: need.imgUrl,
        cost,
        wholesalePrice,
        price,
        suggestPrice: price,
        otPrice: Math.round(price * 1.25),
        grossMargin: (price - wholesalePrice) / price,
      },
    ],
    storeProductExtend: {
      length: need.length,
      width: need.width,
      height: need.height,
      materials: need.materials,
      freightAmount: 30 + (line.id % 5) * 10,
      installAmount: (line.id % 3) * 25,
      supplyDay: rank ? 30 : 0,
      customType: rank ? 2 : 1,
    },
  })
  quotes.add({
    projectId: demands.get(demand.demandId)?.projectId ?? 0,
    productId: product.id,
    skuId: product.attrValue[0]?.id ?? 0,
    quoteType: demand.quoteType,
    quantity: need.purchaseQuantity || 1,
    deleteFlag: false,
    lineId: line.id,
    orgId: supplier.id,
    delivered: rank === 0,
  })
}
