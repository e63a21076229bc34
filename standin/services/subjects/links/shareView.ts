import type { ShareRecord } from '#contract/records/share'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { isMember, projectOrFlat } from '../projects/owned'
import { sharedGoods, unsold } from './offers'
import type { Share } from './records'

/** An order link ends with its project. */
export const isOrphan = (world: World, { shareType, projectId = 0 }: Share) =>
  shareType === 3 && !projectOrFlat(world, projectId)

/** A link waits for its review for as long as it takes, unless nobody could order through it after that. */
export function shareStatusOf(world: World, share: Share) {
  const { waiting, endTime } = share
  if (isOrphan(world, share)) return 2
  const isOver = endTime < timeText()
  if (waiting && !(isOver && unsold(world, share).length)) return 3
  return isOver ? 2 : 1
}

export const isOfOrg = (me: User) => (share: Share) => share.orgId !== undefined && share.orgId === me.orgId

/** Whoever made it or works on the project, and the shop. */
export const seesLink =
  ({ projects }: World, me: User) =>
  (share: Share) => {
    const project = projects.get(share.projectId ?? 0)
    return share.userId === me.id || isOfOrg(me)(share) || Boolean(project && isMember(me)(project))
  }

/** A share record as pages know it; with its goods, if they want them. */
export function shareView(world: World, share: Share, withGoods = false): ShareRecord {
  const { id, shareType, quoteType, efficaciousTime, number, startTime, endTime, projectId, addressId } = share
  const orders = world.goodsOrders.where(({ shareId }) => shareId === id)
  const order = orders.at(-1)
  return {
    id,
    shareType,
    shareStatus: shareStatusOf(world, share),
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
