import { here } from '../../http/addresses'
import type { World } from '../../world'
import { protect } from './passwords'

export const seedPassword = 'lanxu123'

export type Person = [role: string, orgId?: number, lxuUid?: number]

let password = ''

/** Signs somebody up, with a user for each role. Subjects that need people of their own call it from their seeds. */
export function join({ accounts, users }: World, phone: string, name: string, nickname: string, people: Person[]) {
  // Protecting it takes a while, and all seeds share one.
  password ||= protect(seedPassword)
  const account = accounts.add({ phone, name, password })
  for (const [role, orgId, id] of people) {
    const user = users.add({
      id,
      accountId: account.id,
      role,
      orgId,
      nickname,
      realName: name,
      avatar: '',
      registered: true,
      seekAddressBook: true,
    })
    users.change(user, { avatar: `${here}/pictures/avatars/${user.id}.svg` })
  }
}
