import { unitPrice } from '#contract/quotes'
import type { SharedGoods, ShareRecord } from '#contract/records/share'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { quotedProduct } from '../demands/quotes/quotedProducts'
import { isMember } from '../projects/owned'
import type { Share, SharedLine } from './records'

export const shareStatusOf = ({ waiting, endTime }: Share) => (waiting ? 3 : endTime < timeText() ? 2 : 1)

export const isOfOrg = (me: User) => (share: Share) => share.orgId !== undefined && share.orgId === me.orgId

/** Whoever made it or works on the project, and the shop. */
export const seesLink =
  ({ projects }: World, me: User) =>
  (share: Share) => {
    const project = projects.get(share.projectId ?? 0)
    return share.userId === me.id || isOfOrg(me)(share) || Boolean(project && isMember(me)(project))
  }

/** The product that a line sells: of local goods the one that was reviewed, whatever becomes of the quote. */
export const productSold = (
  world: World,
  projectId: number,
  { productId, reviewedId = productId, skuId, quoteType }: SharedLine,
) => quotedProduct(world, { projectId, productId: reviewedId, skuId, quoteType })

/** What an order link offers, at what it costs now. */
export const sharedGoods = (world: World, { projectId = 0, goods = [] }: Pick<Share, 'projectId' | 'goods'>) =>
  goods.flatMap((line): SharedGoods[] => {
    const { productId, skuId, quoteType, quantity, parentDemandId } = line
    const product = productSold(world, projectId, line)
    if (!product) return []
    const price = unitPrice({ quoteType, storeProductResponse: product })
    const storeProductResponse = { ...product, price }
    return [{ productId, skuId, quantity, quoteTypeStatus: quoteType, parentDemandId, storeProductResponse }]
  })

/** A share record as pages know it; with its goods, if they want them. */
export function shareView(world: World, share: Share, withGoods = false): ShareRecord {
  const { id, shareType, quoteType, efficaciousTime, number, startTime, endTime, projectId, addressId } = share
  const orders = world.goodsOrders.where(({ shareId }) => shareId === id)
  const order = orders.at(-1)
  return {
    id,
    shareType,
    shareStatus: shareStatusOf(share),
    efficaciousTime,
    number,
    useNumber: share.submissions ?? orders.length,
    orgName: world.orgs.get(share.orgId ?? 0)?.name,
    startTime,
    endTime,
    quoteType,
    shareBusinessRelList: share.shareBusinessRelList,
    projectId,
    addressId,
    businessRelResponseList: withGoods ? sharedGoods(world, share) : undefined,
    storeOrder: order && {
      orderId: order.orderId,
      totalPrice: order.payPrice,
      paid: order.paid,
      status: order.status,
      refundStatus: order.refundStatus,
    },
  }
}
