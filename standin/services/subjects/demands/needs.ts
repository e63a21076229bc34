import type { ProjectMaterial } from '#contract/records/demand'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { retailPriceIn } from '../mall/prices'
import type { ChildDemand, Need } from './records'

export const isRunning = ({ ended, endsAt }: ChildDemand) => !ended && endsAt > Date.now()

/** Whether somebody's organisation has asked for it, or handles it. */
export const concerns =
  ({ demands, users }: World, { orgId }: User) =>
  (child: ChildDemand) =>
    orgId !== undefined && [child.orgId, users.get(demands.get(child.demandId)?.userId ?? 0)?.orgId].includes(orgId)

/** Whoever asked, or handles the answers for the platform. Those nearby are only asked, and compete. */
export const leads = (world: World, me: User) => {
  const isTheirs = concerns(world, me)
  return (child: ChildDemand) => isTheirs(child) && (child.type === 1 || child.orgId !== me.orgId)
}

/** The child demand in which suppliers are being asked for something that a project needs. */
export const runningDemand = ({ demandLines, childDemands }: World, need: Need) =>
  demandLines
    .where(({ needId }) => needId === need.id)
    .map(({ childDemandId }) => childDemands.get(childDemandId))
    .find((demand) => demand && isRunning(demand))

export function needView(world: World, need: Need): ProjectMaterial {
  const lineIds = world.demandLines.where(({ needId }) => needId === need.id).map(({ id }) => id)
  const running = runningDemand(world, need)
  return {
    ...need,
    productNumber: world.quotes.where(({ lineId }) => Boolean(lineId && lineIds.includes(lineId))).length,
    childDemandMaterialsRelIds: lineIds,
    isEnquiryStatus: Boolean(running),
    endTime: running && timeText(new Date(running.endsAt)),
    materialsProductAttrRes: need.productIds.flatMap((id) => {
      const product = world.products.get(id)
      return product
        ? [
            {
              skuId: id,
              skuName: product.storeName,
              storeProductId: id,
              price: retailPriceIn(world, need.projectId, product),
            },
          ]
        : []
    }),
  }
}
