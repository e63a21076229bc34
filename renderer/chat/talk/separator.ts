/*
 * Words a message's time by its age against a reactive clock, so whatever shows it is told anew as
 * time passes.
 */
import dayjs from 'dayjs'
import { presentTime } from '@/core/timing/clocks'

const minute = 60_000
const pause = 5 * minute

/** A message after a pause tells its time. */
export const followsPause = (sentTime: number, before?: number) => before !== undefined && sentTime - before > pause

export function formatChatTime(sentTime: number) {
  const age = presentTime.value - sentTime
  // This also takes a negative age, from a sentTime ahead of the clock.
  if (age <= pause) return '刚刚'
  if (age <= 60 * minute) return `${Math.floor(age / minute)}分钟前`
  if (age <= 24 * 60 * minute) return dayjs(sentTime).format('HH:mm')
  return dayjs(sentTime).format(age <= 365 * 24 * 60 * minute ? 'M月D日 HH:mm' : 'YYYY年M月D日 HH:mm')
}
