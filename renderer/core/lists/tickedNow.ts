import { nextTick } from 'vue'
import { type Asked, readAnew } from '@/core/answers'
import { orTell } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import type { Ticks } from './useTicks'

/**
 * The ticked rows as the operation answers them now: a colleague may have changed or deleted some since they were shown. None
 * come where that can't be had, or all have gone. The user is told, also where only some have.
 */
export async function tickedNow<Row>(ticks: Ticks<Row>, operation: Asked): Promise<Row[]> {
  const ticked = ticks.rows
  if (!(await orTell(readAnew(operation)))) return []
  // Some lists lose their ticks whenever they are read.
  await nextTick()
  ticks.set(ticked)
  if (!ticks.rows.length) toast('error', '所选内容已有变化，请重新选择')
  else if (ticks.rows.length < ticked.length) toast('warning', '部分所选内容已有变化，请核对')
  return ticks.rows
}
