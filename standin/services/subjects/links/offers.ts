import { isLocalQuote, unitPrice } from '#contract/quotes'
import type { DeliveryAddress } from '#contract/records/demand'
import { found, refuse } from '../../http/answers'
import type { World } from '../../world'
import type { Share, SharedLine } from './records'
import { productSold, sharedGoods } from './shareView'

/** What an order link offers, if all of it is still in the project's cart, at a price. */
export function soldGoods(world: World, link: Pick<Share, 'projectId' | 'goods'>) {
  const { projectId = 0, goods = [] } = link
  const names = goods.flatMap((line) => {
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
