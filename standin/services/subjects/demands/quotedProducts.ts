/*
 * Builds the cart's view of a quote by joining it to its product, its demand and the organisation
 * that gave it. A wholesale quote finds its product among the mall's goods and has a quoted record
 * worked out from it; the others point at a record stored in quotedProducts. Nothing is written,
 * so the derived prices are worked out anew on each call.
 */
import { alterPriceOf, isWholesale } from '#contract/quotes'
import type { QuotedGoods, QuotedProduct } from '#contract/records/quote'
import type { World } from '../../world'
import type { Product } from '../mall/records'
import type { Quote } from './records'

const points = { smallAddPoint: 12, localAddPoint: 0, platformAddPoint: 8 }

/** Goods of the wholesale mall: within a project they have a price of their own. */
function wholesaleProduct({ brands }: World, product: Product): QuotedProduct {
  // The wholesale price is 80% of the retail price, rounded to a whole number: 999 gives 799.2 and
  // so 799.
  const wholesalePrice = Math.round(product.price * 0.8)
  // Freight and installation follow from the id, so they stay the same between calls: id 7 gives
  // 60 and 30.
  const logistics = {
    materials: '棉麻',
    length: 2100,
    width: 900,
    height: 820,
    freightAmount: (product.id % 4) * 20,
    installAmount: (product.id % 3) * 30,
  }
  const alterPrice = alterPriceOf(wholesalePrice, points) ?? product.price
  return {
    id: product.id,
    storeName: product.storeName,
    image: product.image,
    unitName: '件',
    supplierBrandName: brands.get(product.brandId ?? 0)?.brandName,
    isShow: 1,
    attrValue: [
      {
        id: product.id,
        suk: '默认规格',
        image: product.image,
        wholesalePrice,
        price: product.price,
        otPrice: product.otPrice,
        grossMargin: (product.price - wholesalePrice) / product.price,
      },
    ],
    storeProductExtend: logistics,
    storeProductAlterPrice: { ...points, ...logistics, id: product.id, alterPrice },
  }
}

/** A product in the cart, with what is known of it and of whoever quoted it. */
export function quotedGoods(world: World, quote: Quote): QuotedGoods | undefined {
  const mallProduct = isWholesale(quote.quoteType) ? world.products.get(quote.productId) : undefined
  const product = mallProduct ? wholesaleProduct(world, mallProduct) : world.quotedProducts.get(quote.productId)
  const line = world.demandLines.get(quote.lineId ?? 0)
  // A quote without a line still returns its goods, with 0 as their parent demand.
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
