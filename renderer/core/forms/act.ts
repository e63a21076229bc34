import type { ElMessageBoxOptions } from 'element-plus'
import { ask, toast } from '@/core/prompts'
import { queryClient } from '@/core/queryClient'
import type { ApiResponse } from '@/core/request'

export interface Act {
  /** Asked first; nothing happens without consent. */
  ask?: Parameters<typeof ask>[0]
  asking?: ElMessageBoxOptions
  /** Told when the user declined. */
  declined?: string
  /** Told when the service did it. */
  done?: string
  /** Told when it didn't and gives no reason of its own. */
  failed?: string
  /** Keys of the lists and records that are no longer true: whoever shows them asks anew. */
  stale?: string[]
}

/**
 * Has a service change something and tells the user how that ended. Gives the service's answer, or nothing when the
 * user declined or the change was not made.
 */
export async function act<T>(call: () => Promise<ApiResponse<T> | undefined>, texts: Act = {}) {
  if (texts.ask && !(await ask(texts.ask, texts.asking))) {
    if (texts.declined) toast('info', texts.declined)
    return undefined
  }
  const answer = await call().catch(() => undefined)
  if (answer?.code !== 200) {
    const reason = answer?.message || answer?.msg || texts.failed
    if (reason) toast('error', reason)
    return undefined
  }
  if (texts.done) toast('success', texts.done)
  await Promise.all((texts.stale ?? []).map((key) => queryClient.invalidateQueries({ queryKey: [key] })))
  return answer
}
