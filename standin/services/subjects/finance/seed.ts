import type { World } from '../../world'
import { book } from './balance'

export const after = ['account']

/** Some can pay for hours of cloud computing, others for less than one. */
export function seed(world: World) {
  for (const user of world.users.all().slice(0, 20)) {
    const poor = user.role === 'USERS'
    book(world, user.id, { type: 'pay_recharge', number: poor ? 1 : 500, linkId: `CZ${user.id}` })
    if (poor) continue
    for (let index = 0; index < 24; index++) {
      const transactionType = ([1, 2, 3] as const)[index % 3]
      book(world, user.id, { type: 'pay_order', transactionType, number: 9.9, linkId: `DD${user.id}${index}` })
    }
  }
}
