/*
 * Turns an inquiry for scenes into records: one demand and one need, then for each known provider
 * a child demand and the line that ties it to the shared need. Providers and product come from
 * dictionary settings, so these decide who is asked and what image and unit the need shows.
 */
import type { DeliveryAddress } from '#contract/records/demand'
import { timeText } from '../../times'
import type { World } from '../../world'
import { phoneOf } from '../account/views'
import type { ChildDemand, Demand } from './records'

interface ServiceInquiry {
  projectId: number
  /** Who asks. */
  userId: number
  demandName: string
  remark: string
  /** 1 for businesses, 2 for consumers. */
  serviceType: number
  /** Who receives it. */
  deliveryAccountUid: number
  addressId: number
}

const day = 86_400_000

/** Organisations that make scenes. */
export const providersOf = ({ dictionary }: World) =>
  (dictionary.find(({ label }) => label === 'HJ_SERVICE_PROVIDER')?.value ?? '').split(',').filter(Boolean).map(Number)

/** Asks everybody who makes scenes: each of them has a demand with one line of its own. */
export function askForService(world: World, inquiry: ServiceInquiry, since = Date.now()) {
  const { users, dictionary, addresses, orgs, quotedProducts } = world
  const setting = (label: string) => dictionary.find((item) => item.label === label)?.value ?? ''
  const receiver = users.get(inquiry.deliveryAccountUid)
  const product = quotedProducts.get(Number(setting('HJ_SERVICE_PRODUCT_ID')))
  const { projectId, userId, demandName, remark, serviceType } = inquiry
  const createTime = timeText(new Date(since))
  // The cast tells the compiler that the address exists, so callers must pass the id of a stored
  // one.
  const address = addresses.get(inquiry.addressId) as DeliveryAddress
  const demand: Demand = world.demands.add({ projectId, userId, source: 3, address, createTime })
  const need = world.needs.add({
    projectId,
    assistGroup: '',
    imgUrl: product?.image,
    productName: demandName,
    quantity: 1,
    purchaseQuantity: 1,
    unit: product?.unitName,
    remark,
    productIds: [],
  })
  // Ids without an organisation are skipped. The demand and its need are stored by now, so they
  // remain even when this returns an empty list.
  return providersOf(world).flatMap((provider): ChildDemand[] => {
    const org = orgs.get(provider)
    if (!org) return []
    // The code is built from the demand's id, so children of one demand share it: demand 7 with a
    // createTime starting 2026-06-01 gives XQ202606010007.
    const child = world.childDemands.add({
      demandId: demand.id,
      code: `XQ${createTime.slice(0, 10).replaceAll('-', '')}${String(demand.id).padStart(4, '0')}`,
      type: 2,
      quoteType: 7,
      orgId: org.id,
      needIds: [need.id],
      createdAt: since,
      endsAt: since + 7 * day,
      ended: false,
      answered: false,
      service: {
        demandName,
        remark,
        serviceType,
        deliveryAccountPhone: phoneOf(world, receiver),
        deliveryAccountRealName: receiver?.realName ?? '',
      },
    })
    world.demandLines.add({ childDemandId: child.id, needId: need.id })
    return [child]
  })
}
