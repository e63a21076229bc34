import { computed, shallowRef } from 'vue'
import type { Withdrawal } from '#contract/records/withdrawal'
import { makeStale } from '@/core/answers'
import { getUserExtractDetail } from '@/services/incomeApi'
import { extractRecordList } from '@/services/withdrawalApi'

/**
 * The withdrawal that a screen's drawers show. They keep what they have read of it, until the screen knows of another
 * state.
 */
export function useChosenWithdrawal() {
  const chosen = shallowRef<Withdrawal>()
  function choose(row: Withdrawal) {
    const before = chosen.value
    chosen.value = row
    if (before?.id === row.id && before.status !== row.status) void makeStale(getUserExtractDetail, extractRecordList)
  }
  return { id: computed(() => chosen.value?.id), choose }
}
