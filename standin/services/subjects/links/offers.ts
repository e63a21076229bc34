import { isLocalQuote, unitPrice } from '#contract/quotes'
import type { DeliveryAddress } from '#contract/records/demand'
import type { SharedGoods } from '#contract/records/share'
import { found, refuse } from '../../http/answers'
import type { World } from '../../world'
import { quotedProduct } from '../demands/quotes/quotedProducts'
import type { Share, SharedLine } from './records'

type Offer = Pick<Share, 'projectId' | 'goods'>

/** The product that a line sells: of local goods the one that was reviewed, whatever becomes of the quote. */
const productSold = (
  world: World,
  projectId: number,
  { productId, reviewedId = productId, skuId, quoteType }: SharedLine,
) => quotedProduct(world, { projectId, productId: reviewedId, skuId, quoteType })

/** What an order link offers, at what it costs now. */
export const sharedGoods = (world: World, { projectId = 0, goods = [] }: Offer) =>
  goods.flatMap((line): SharedGoods[] => {
    const { productId, skuId, quoteType, quantity, parentDemandId } = line
    const product = productSold(world, projectId, line)
    if (!product) return []
    const price = unitPrice({ quoteType, storeProductResponse: product })
    const storeProductResponse = { ...product, price }
    return [{ productId, skuId, quantity, quoteTypeStatus: quoteType, parentDemandId, storeProductResponse }]
  })

/** Names what is no longer in the project's cart, or has no price. */
export const unsold = (world: World, { projectId = 0, goods = [] }: Offer) =>
  goods.flatMap((line) => {
    const { productId, skuId, quoteType } = line
    const product = productSold(world, projectId, line)
    const isInCart = world.quotes.find(
      (quote) =>
        quote.projectId === projectId &&
        quote.productId === productId &&
        quote.skuId === skuId &&
        quote.delivered &&
        !quote.deleteFlag,
    )
    const isSold = isInCart && product?.isShow === 1 && unitPrice({ quoteType, storeProductResponse: product }) > 0
    return isSold ? [] : `“${product?.storeName ?? productId}”`
  })

/** What an order link offers, if all of it can be bought. */
export function soldGoods(world: World, link: Offer) {
  const names = unsold(world, link)
  if (names.length) refuse(`${names.join('、')}已下架或尚未定价`)
  return sharedGoods(world, link)
}

/** An order link's own copy of an address: that of the address book may be somebody else's tomorrow. */
export const keptAddress = ({ addresses }: World, address: DeliveryAddress) =>
  addresses.add({ ...address, id: undefined, userId: 0, isDefault: false }).id

/** The same for local goods that were reviewed: their store may ask for more from now on. */
export const keptGoods = ({ quotedProducts }: World, goods: SharedLine[] = []) =>
  goods.map((line): SharedLine => {
    if (!isLocalQuote(line.quoteType)) return line
    const product = found(quotedProducts.get(line.productId), '报价')
    return { ...line, reviewedId: quotedProducts.add({ ...product, id: undefined }).id }
  })
