import { useQuery } from '@tanstack/vue-query'
import { computed } from 'vue'
import { answerOf } from '@/core/answers'
import { toast } from '@/core/prompts'
import { findUserPayTime } from '@/services/seahorseApi'

/** The least time that a rented computer is started for, and the length of one use. */
export const hour = 3_600_000

/** What renting costs the user, and how much of it is paid. */
export function usePayTime() {
  // Whoever chooses another role before the next opening must not see this one's.
  const payTime = useQuery({ ...answerOf(findUserPayTime), gcTime: 0 })
  const hourMoney = computed(() => Number(payTime.data.value?.hourMoney ?? 1.2))
  /** In milliseconds, and as it is now: a phone may have paid, or the computer that has just been closed cost something. */
  async function paidTime() {
    const { data } = await payTime.refetch({ cancelRefetch: false })
    return 1000 * (data?.playTime ?? 0)
  }
  return { payTime, hourMoney, paidTime }
}

/** Whether a rented computer can be started for so long. If not, the user has been told. */
export function isEnough(playingtime: number) {
  if (playingtime < hour) toast('error', '余额不足一小时，请充值')
  return playingtime >= hour
}
