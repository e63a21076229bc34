import { randomUUID } from 'node:crypto'
import { here } from '../../http/addresses'
import { refuse } from '../../http/answers'
import type { World } from '../../world'
import { protect } from './passwords'
import type { Account } from './records'

export const seedPassword = 'lanxu123'

export type Person = [role: string, orgId?: number, lxuUid?: number]

let password = ''

/** Signs somebody up, with a user for each role. Subjects that need people of their own call it from their seeds. */
export function join(world: World, phone: string, name: string, nickname: string, people: Person[]) {
  const { accounts } = world
  // Protecting it takes a while, and all seeds share one.
  password ||= protect(seedPassword)
  const account = accounts.add({ phone, name, password })
  for (const person of people) addUser(world, account, nickname, person)
}

function addUser({ users }: World, { id: accountId, name }: Account, nickname: string, [role, orgId, id]: Person) {
  const user = users.add({
    id,
    accountId,
    role,
    orgId,
    nickname,
    realName: name,
    avatar: '',
    registered: true,
    seekAddressBook: true,
  })
  return users.change(user, { avatar: `${here}/pictures/avatars/${user.id}.svg` })
}

/** Gives a phone number a further role. Who has had no account signs in by a code first, and then sets a password. */
export function register(world: World, phone: string, name: string, person: Person) {
  const { accounts, users } = world
  const account =
    accounts.find((known) => known.phone === phone) ?? accounts.add({ phone, name, password: protect(randomUUID()) })
  if (users.find(({ accountId, role }) => accountId === account.id && role === person[0]))
    refuse('该手机号已有此类账号')
  return addUser(world, account, account.name, person)
}
