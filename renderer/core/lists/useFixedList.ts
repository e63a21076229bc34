import { computed, proxyRefs, ref, watch } from 'vue'
import type { InfiniteList } from './useInfiniteList'

/** Rows that are all at hand, as the tables of lists draw them: only those in sight. */
export function useFixedList<Row>(rows: () => Row[]): InfiniteList<Row> {
  const asked = ref(1)
  watch(rows, () => asked.value++, { flush: 'sync' })
  const nothing = async () => {}
  return proxyRefs({
    question: {},
    rows: computed(rows),
    total: computed(() => rows().length),
    asked,
    resting: false,
    loading: false,
    failure: undefined,
    ended: true,
    loadingMore: false,
    moreFailure: undefined,
    reload: nothing,
    search: nothing,
    more: nothing,
    clear() {},
  }) as InfiniteList<Row>
}
