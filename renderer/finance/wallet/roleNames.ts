import { useAnswer } from '@/core/answers'
import { findUserRoleList } from '@/services/accountImApi'

/** Names the role that a member works in. */
export function useRoleNames() {
  const roles = useAnswer(findUserRoleList)
  return ({ identityType }: { identityType: string }) =>
    roles.data.value?.find(({ code }) => code === identityType)?.name ?? ''
}
