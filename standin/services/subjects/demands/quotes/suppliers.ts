import type { World } from '../../../world'
import { supplierUserOf } from '../../account/companies'
import { tellOfQuotes } from '../news'
import { brandsOf } from './quoteBrands'
import { supplierCard } from './quotedProducts'
import { pricesFrom } from './quotePrices'
import { quoteService } from './quoting'
import type { ChildDemand, DemandLine } from '../records'
import { providersOf } from '../serviceDemands'

/**
 * Nobody outside can quote on this computer: suppliers do so by themselves, a little after they were asked. Of those who
 * make scenes, the first has an account here.
 */
const patience = 15_000

const isDue = ({ answered, ended, createdAt }: ChildDemand) => !answered && !ended && Date.now() - createdAt > patience

/** Called before anything is shown that quotes change. */
export function answerDemands(world: World) {
  const [attended] = providersOf(world)
  for (const demand of world.childDemands.where(isDue)) {
    if (demand.service) {
      if (demand.orgId === attended) continue
      quoteService(world, demand, 2800 + (demand.orgId % 5) * 60)
    } else
      for (const line of world.demandLines.where(({ childDemandId }) => childDemandId === demand.id)) {
        // Two suppliers of the platform answer, of whom one is chosen; nearby there is one.
        for (const rank of demand.type === 1 ? [0, 1] : [0]) quoteFor(world, demand, line, rank)
      }
    tellOfQuotes(world, demand)
    world.childDemands.change(demand, { answered: true })
  }
}

/** Nearby, the store that handles the demand has an account here: only what is over it has quoted by itself, in part. */
function supplierOf({ orgs }: World, { type, orgId, endsAt }: ChildDemand, number: number) {
  const isLocal = type === 2
  if (isLocal && number % 2 && endsAt < Date.now()) return orgs.get(orgId)
  const others = orgs.where((org) => org.type === (isLocal ? 'PROCURE_STORE' : 'SUPPLIER_STORE') && org.id !== orgId)
  return isLocal ? others[0] : others[number % others.length]
}

/** The suppliers that follow one another quote a little more each, unless it is said at what price. */
export function quoteFor(world: World, demand: ChildDemand, line: DemandLine, rank: number, asked?: number) {
  const need = world.needs.get(line.needId)
  const supplier = supplierOf(world, demand, line.id + rank)
  if (!need || !supplier) return
  const image = need.imgUrl ?? ''
  const suk = need.attr || '默认规格'
  const wished = asked ?? (need.price || 600)
  const points = { platformAddPoint: demand.type === 1 ? 8 : 0, smallAddPoint: 15, guideAddPoint: 0 }
  const { entry, smallGrossAmount } = pricesFrom(demand.quoteType, points, {
    id: 0,
    suk,
    image,
    cost: asked ?? Math.round(wished * (0.6 + rank * 0.05)),
    price: wished,
  })
  const supplierId = supplierUserOf(world, supplier.id)?.id
  const [brand] = brandsOf(world, supplierId ?? 0)
  const product = world.quotedProducts.add({
    ...points,
    storeName: need.productName ?? '',
    image,
    sliderImage: JSON.stringify([image]),
    unitName: need.unit,
    buyType: demand.quoteType,
    supplierId,
    supplierBrandId: brand?.id,
    supplierBrandName: brand?.brandName ?? supplier.shortName,
    supplierUser: supplierCard(world, supplier.id),
    isShow: 1,
    smallGrossAmount,
    attr: [{ id: line.id * 10 + rank, attrName: '规格', attrValues: suk }],
    attrValue: [{ ...entry, suggestPrice: entry.price, otPrice: Math.round(entry.price * 1.25) }],
    storeProductExtend: {
      length: need.length,
      width: need.width,
      height: need.height,
      materials: need.materials,
      freightAmount: 30 + (line.id % 5) * 10,
      installAmount: (line.id % 3) * 25,
      installExplain: '送货上门，两人搬运；电梯尺寸不足时提前联系。',
      supplyDay: rank ? 30 : 0,
      customType: rank ? 2 : 1,
      quoteNumber: 30,
    },
  })
  const skuId = 1_000_000 + product.id
  world.quotedProducts.change(product, { attrValue: [{ ...product.attrValue[0]!, id: skuId }] })
  world.quotes.add({
    projectId: world.demands.get(demand.demandId)?.projectId ?? 0,
    productId: product.id,
    skuId,
    quoteType: demand.quoteType,
    quantity: need.purchaseQuantity || 1,
    deleteFlag: false,
    lineId: line.id,
    orgId: supplier.id,
    // Nearby nobody has to hand them over.
    delivered: rank === 0 || demand.type === 2,
  })
}
