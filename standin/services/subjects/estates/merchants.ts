/*
 * Lets a property company choose the stores that serve its estates, and switch the sending of
 * customers to each on or off. Every route first passes the estate through operated, so that the
 * caller's right to it is settled before merchants are read or changed. A merchant ties an estate
 * to a supplier's user, not to the organisation; names and phones are looked up when the list is
 * shown.
 */
import * as v from 'valibot'
import type { EstateMerchant } from '#contract/records/estate'
import { found, refuse } from '../../http/answers'
import { by, post } from '../../http/routes'
import { filled, id, none } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { supplierUserOf } from '../account/companies'
import { phoneOf } from '../account/views'
import { operated } from './operating'
import type { Merchant } from './records'

const dispatch = v.object({ housesId: id, supplierUserId: id, uid: none(id) })

/** Stores that an estate's customers are sent to. */
export default function merchantsOfEstates(world: World) {
  const { merchants, users, orgs } = world

  // The contact is the supplier's own user, the manager whoever is bound to the estate as customer
  // service. receiveStatus is derived from the count: 4, 9 or 14 customers give 0, other
  // remainders by five give 1.
  function view(merchant: Merchant): EstateMerchant {
    const { housesId: _, ...shown } = merchant
    const contact = users.get(merchant.supplierUserId)
    const manager = users.get(world.estates.get(merchant.housesId)?.customerServiceUid ?? 0)
    return {
      ...shown,
      procureOrgName: orgs.get(contact?.orgId ?? 0)?.name ?? '',
      procureName: contact?.realName ?? '',
      procurePhone: phoneOf(world, contact),
      clientManagerName: manager?.realName,
      clientManagerPhone: phoneOf(world, manager),
      clientManagerUid: manager?.id,
      receiveStatus: merchant.customerNum % 5 === 4 ? 0 : 1,
    }
  }
  const turn = (path: string, dispatchStatus: boolean) =>
    post(`/api/front/forCodReq/${path}`, dispatch, ({ me, body }) => {
      // Called for its check alone, so it has to stay ahead of the change.
      operated(world, me, body.housesId)
      const isMeant = (one: Merchant) => one.housesId === body.housesId && one.supplierUserId === body.supplierUserId
      merchants.change(found(merchants.find(isMeant), '云商'), { dispatchStatus })
    })

  return by(
    'cookie',
    post('/api/front/forCodReq/findHousesProcureList', v.object({ housesId: id }), (call) => {
      const { id: estate } = operated(world, call.me, call.body.housesId)
      return call.page(merchants.where(({ housesId }) => housesId === estate).toReversed(), view)
    }),
    turn('openDispatchStatus', true),
    turn('closeDispatchStatus', false),
    post(
      '/api/front/forCodReq/addHousesProcure',
      v.object({ housesId: id, supplierUserIds: filled }),
      ({ me, body: { housesId, supplierUserIds } }) => {
        operated(world, me, housesId)
        // Despite the field's name these are ids of organisations: '12,15' stands for two stores,
        // and each is translated to its supplier user below. An id given twice is added once,
        // since the second pass finds the merchant of the first.
        for (const orgId of supplierUserIds.split(',').map(Number)) {
          const org = found(orgs.get(orgId), '云商')
          if (org.type !== 'PROCURE_STORE') refuse('只能授权采购商')
          const { id: supplierUserId } = found(supplierUserOf(world, orgId), '云商')
          // Who serves it already goes on as before.
          if (merchants.find((one) => one.housesId === housesId && one.supplierUserId === supplierUserId)) continue
          merchants.add({ housesId, supplierUserId, dispatchStatus: true, customerNum: 0, createTime: timeText() })
        }
      },
    ),
  )
}
