import type { World } from '../../world'

export const after = ['account']

/** A disk of their own for those who can pay for a cloud computer. */
export function seed({ users, disks }: World) {
  for (const { id, role } of users.all().slice(0, 20)) {
    if (role !== 'USERS') disks.add({ id, gigabytes: 100, until: Date.now() + 90 * 86_400_000 })
  }
}
