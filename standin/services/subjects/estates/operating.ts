import { allowed } from '../../http/allowed'
import type { World } from '../../world'
import type { User } from '../account/records'

/** The estate, if the caller's property company looks after it. */
export const operated = ({ estates }: World, me: User, id: number) =>
  allowed(estates.get(id), {
    what: '楼盘',
    by: ({ propertyCompanyId }) =>
      me.role === 'SYSTEM_ADMIN' || (me.orgId !== undefined && me.orgId === propertyCompanyId),
  })
