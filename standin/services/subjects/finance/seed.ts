import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstUserId } from '../account/records'
import { book } from './balance'
import { seedInvoices } from './seedInvoices'
import { seedPurchases, seedSales } from './seedSales'

export const after = ['account', 'publishing', 'library']

/** Some can pay for hours of cloud computing, others for less than one. */
export function seed(world: World) {
  for (const user of world.users.all().slice(0, 20)) {
    const poor = user.role === 'USERS'
    book(world, user.id, {
      type: 'pay_recharge',
      number: poor ? 1 : 500,
      linkId: `CZ${user.id}`,
      add_time: daysAgo(100),
    })
    if (poor) continue
    for (let index = 0; index < 24; index++) {
      // Materials are paid for by orders that can be looked at; these are older.
      const transactionType = index % 2 ? 2 : 3
      const linkId = `DD${user.id}${index}`
      book(world, user.id, { type: 'pay_order', transactionType, number: 9.9, linkId, add_time: daysAgo(99 - index) })
    }
  }
  seedPayers(world)
  seedSales(world)
  seedPurchases(world)
  seedInvoices(world)
}

/** The company pays for some of its designers. */
function seedPayers({ users, payers }: World) {
  const orgId = users.get(firstUserId)?.orgId
  const administrator = users.find((user) => user.role === 'DESIGNER_ADMIN' && user.orgId === orgId)
  if (!administrator) return
  const designers = users.where(
    (user) => user.role === 'DESIGNER' && user.orgId === orgId && user.accountId !== administrator.accountId,
  )
  for (const [index, { id: staffId }] of designers.slice(0, 4).entries())
    payers.add({ staffId, payerId: administrator.id, createTime: daysAgo(30 - index * 7) })
}
