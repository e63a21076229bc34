import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { get, post } from '../../http/routes'
import { filled, id, none } from '../../http/shapes'
import type { World } from '../../world'
import { seesLink } from '../links/shareView'

const form = v.object({
  id: none(id),
  detail: filled,
  realName: filled,
  phone: filled,
  /** Some cities have no districts. */
  address: v.object({
    province: filled,
    city: filled,
    district: none(filled),
    provinceId: id,
    cityId: id,
    districtId: none(id),
  }),
  isDefault: v.optional(v.boolean(), false),
})

/** Where a user has things delivered. */
export default function addresses(world: World) {
  const { addresses } = world
  const of = (me: { id: number }) => addresses.where(({ userId }) => userId === me.id)
  return [
    get('/api/front/address/list', (call) => call.page(of(call.me).toReversed())),
    get('/api/front/address/default', ({ me }) => of(me).find(({ isDefault }) => isDefault) ?? null),
    get('/api/front/address/getDetailById/:id', (call) => {
      const isSeen = seesLink(world, call.me)
      return allowed(addresses.get(call.id()), {
        what: '收货地址',
        by: ({ id, userId }) =>
          userId === call.me.id || world.shares.where(isSeen).some((link) => link.addressId === id),
      })
    }),
    post('/api/front/address/edit', form, ({ me, body: { id, address, ...fields } }) => {
      const record = { ...fields, ...address, userId: me.id }
      if (record.isDefault) for (const other of of(me)) addresses.change(other, { isDefault: false })
      if (!id) return addresses.add(record)
      const known = allowed(addresses.get(id), { what: '收货地址', by: ({ userId }) => userId === me.id })
      return addresses.add({ ...record, id: known.id })
    }),
  ]
}
