import { alterPriceOf, isWholesale, marginText, serviceCommission, serviceDiscount } from '#contract/quotes'
import type { ProductPrices } from '#contract/records/product'
import type { AddPoints, ProjectPrice, QuoteLogistics } from '#contract/records/quote'
import { refuse } from '../../http/answers'
import type { World } from '../../world'
import type { Product, ProductVersion } from './records'

/** What mall and shops ask for a version. */
export function pricesOf({ price, otPrice, wholesalePrice }: ProductVersion): ProductPrices {
  return {
    price,
    otPrice,
    wholesalePrice,
    discount: serviceDiscount(price, otPrice),
    wholesaleDiscount: serviceDiscount(wholesalePrice, otPrice),
    grossMarginShow: marginText((price - wholesalePrice) / price),
  }
}

/** The version of that id; products name their first one by their own. */
export const versionOf = ({ versions }: Product, skuId: number) =>
  versions.find(({ id }) => id === skuId) ?? versions[0]

/** The product that has a version of that id. */
export const productOfSku = ({ products }: World, skuId: number) =>
  products.get(skuId) ?? products.find(({ versions }) => versions.some(({ id }) => id === skuId))

const changed = ({ projectPrices }: World, projectId: number, skuId: number) =>
  projectPrices.find((price) => price.projectId === projectId && price.skuId === skuId)

/** What a version costs within a project: as somebody has set it there, else by the product's own points. */
export function projectPrice(world: World, projectId: number, product: Product, skuId: number): ProjectPrice {
  const known = changed(world, projectId, skuId)
  if (known) return known
  const { wholesalePrice, price } = versionOf(product, skuId)
  const { platformAddPoint, smallAddPoint, localAddPoint, guideAddPoint, extension } = product
  const alterPrice = alterPriceOf(wholesalePrice, product) ?? price
  return {
    ...extension,
    platformAddPoint,
    smallAddPoint,
    localAddPoint,
    guideAddPoint,
    id: 0,
    projectId,
    skuId,
    alterPrice,
    smallGrossAmount: serviceCommission(alterPrice, smallAddPoint),
  }
}

/** What goods cost by now in the projects that have taken them no longer follows from the goods' own points. */
export function settlePrices(world: World, product: Product) {
  for (const { projectId, skuId, quoteType } of world.quotes.where(({ productId }) => productId === product.id)) {
    if (!isWholesale(quoteType) || changed(world, projectId, skuId)) continue
    world.projectPrices.add({ ...projectPrice(world, projectId, product, skuId), id: undefined, projectId, skuId })
  }
}

/** What a project shows beside the mall's own prices: the changed price, if there is one. */
export const retailPriceIn = (world: World, projectId: number | undefined, product: Product, skuId = product.id) =>
  (projectId && changed(world, projectId, skuId)?.alterPrice) || versionOf(product, skuId).price

/** What goods are sold at within a project; a refusal tells what leaves them without a price. */
export const soldAt = (wholesalePrice: number, points: AddPoints) =>
  alterPriceOf(wholesalePrice, points) ?? refuse(wholesalePrice ? '加点之和应小于 100' : '供应价应大于 0')

/** Changes what a version costs within a project. The price follows from the points: no page sets it. */
export function changeProjectPrice(
  world: World,
  projectId: number,
  product: Product,
  skuId: number,
  changes: Pick<QuoteLogistics, 'freightAmount' | 'installAmount' | 'remark'> &
    Pick<ProjectPrice, keyof AddPoints | 'guideAddPoint'>,
) {
  const { projectPrices } = world
  const { id, ...before } = projectPrice(world, projectId, product, skuId)
  const given = Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined))
  const terms = { ...before, ...given }
  const alterPrice = soldAt(versionOf(product, skuId).wholesalePrice, terms)
  const smallGrossAmount = serviceCommission(alterPrice, terms.smallAddPoint)
  return projectPrices.add({ ...terms, id: id || undefined, projectId, skuId, alterPrice, smallGrossAmount })
}
