import { isWholesale } from '#contract/quotes'
import type { QuotedGoods } from '#contract/records/quote'
import type { World } from '../../../world'
import { supplierUserOf } from '../../account/companies'
import { phoneOf } from '../../account/views'
import { pricesOf, projectPrice, versionOf } from '../../mall/prices'
import type { Product } from '../../mall/records'
import type { PricedProduct, Quote } from '../records'

/** An organisation as its quotes name it. */
export function supplierCard(world: World, orgId = 0) {
  const org = world.orgs.get(orgId)
  const person = supplierUserOf(world, orgId)
  return org && { orgId, orgName: org.name, legal: person?.realName ?? '', phone: phoneOf(world, person) }
}

/** Goods of the wholesale mall: within a project they have a price of their own. */
export function wholesaleProduct(world: World, projectId: number, product: Product, skuId: number): PricedProduct {
  const { id, storeName, image, unitName, isShow, supplierId, extension, attributes } = product
  const { platformAddPoint, smallAddPoint, localAddPoint, guideAddPoint } = product
  const version = versionOf(product, skuId)
  const price = projectPrice(world, projectId, product, skuId)
  const { freightAmount, installAmount, remark } = price
  return {
    id,
    storeName,
    image,
    unitName,
    isShow,
    platformAddPoint,
    smallAddPoint,
    localAddPoint,
    guideAddPoint,
    supplierBrandName: world.brands.get(product.brandId ?? 0)?.brandName,
    supplierUser: supplierCard(world, supplierId),
    sliderImage: JSON.stringify([version.image]),
    attr: attributes.map(({ attrName }) => ({ attrName, attrValues: version.suk })),
    attrValue: [
      {
        ...version,
        suggestPrice: version.price,
        grossMargin: (version.price - version.wholesalePrice) / version.price,
        grossMarginShow: pricesOf(version).grossMarginShow,
      },
    ],
    // Whoever reads the product's own terms first finds those of the project there.
    storeProductExtend: { ...extension, freightAmount, installAmount, remark },
    storeProductAlterPrice: price,
  }
}

/** The product behind a line of a cart or an order link. */
export function quotedProduct(
  world: World,
  { projectId, productId, skuId, quoteType }: Pick<Quote, 'projectId' | 'productId' | 'skuId' | 'quoteType'>,
) {
  if (!isWholesale(quoteType)) return world.quotedProducts.get(productId)
  const product = world.products.get(productId)
  return product && wholesaleProduct(world, projectId, product, skuId)
}

/** A product in the cart, with what is known of it and of whoever quoted it. */
export function quotedGoods(world: World, quote: Quote): QuotedGoods | undefined {
  const product = quotedProduct(world, quote)
  const line = world.demandLines.get(quote.lineId ?? 0)
  const child = world.childDemands.get(line?.childDemandId ?? 0)
  return (
    product && {
      ...quote,
      productChildDemandRelId: quote.id,
      parentDemandId: child?.demandId ?? 0,
      childDemandId: child?.id,
      orgName: world.orgs.get(quote.orgId ?? 0)?.name,
      customerUserList: world.users
        .where(({ orgId }) => Boolean(orgId) && orgId === quote.orgId)
        .map(({ id }) => ({ uid: id })),
      storeProductResponse: product,
    }
  )
}
