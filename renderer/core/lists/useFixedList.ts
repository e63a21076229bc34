import { computed, proxyRefs, ref, watch } from 'vue'
import type { InfiniteList } from './useInfiniteList'

/**
 * Rows that are all at hand, as the tables of lists draw them: only those in sight. Where they may be read anew, `question`
 * tells when they are others.
 */
export function useFixedList<Row>(rows: () => Row[], question: () => unknown = rows): InfiniteList<Row> {
  const asked = ref(1)
  watch(question, () => asked.value++, { flush: 'sync' })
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
