import { getCurrentInstance, onActivated, type Ref } from 'vue'

/** A kept page that could not load something asks for it again when it is shown the next time. */
export function askAgainWhenShown<
  Query extends { isError: Ref<boolean>; refetch: (how: { cancelRefetch: boolean }) => unknown },
>(query: Query) {
  if (getCurrentInstance()) onActivated(() => query.isError.value && query.refetch({ cancelRefetch: false }))
  return query
}
