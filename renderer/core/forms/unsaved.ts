import { ref, shallowRef, watch } from 'vue'
import { markQuestions } from '@/core/asked'
import { isChanging, longestChange } from '@/core/runningChanges'
import { ask, toast } from '@/core/prompts'
import { currentSignIn } from '@/core/request'
import { type ApiResponse, resultUnknown } from '@/core/response'
import { type Act, act } from './act'
import { flagBelow } from './below'

/** A form calls `tellUnsaved`: the frame around it asks before it closes over what was typed. */
export const [useUnsavedBelow, tellUnsaved] = flagBelow('unsaved forms')

export const [useSavingBelow, raiseSaving, useSavingBeside] = flagBelow('saving forms')

/**
 * A form calls this: the frame around it stays, so that a refused save finds what was typed again. A save that takes too
 * long for anybody to wait for it is `overdue`: its user may go. Their own time to answer a question isn't counted.
 */
export function tellSaving(saves: () => boolean, overdue?: () => void) {
  const isOverdue = ref(false)
  raiseSaving(() => saves() && !isOverdue.value)
  const isAsking = shallowRef(markQuestions())
  watch(saves, () => (isAsking.value = markQuestions()), { flush: 'sync' })
  const follow = (isWaiting: boolean, _: unknown, onCleanup: (stop: () => void) => void) => {
    isOverdue.value = false
    if (!isWaiting) return
    const timer = setTimeout(() => {
      isOverdue.value = true
      // The change may have been answered, and only the lists behind it be on their way.
      if (isChanging()) toast('warning', resultUnknown)
      overdue?.()
    }, longestChange)
    onCleanup(() => clearTimeout(timer))
  }
  watch(() => saves() && !isAsking.value(), follow, { immediate: true })
}

/**
 * The same for a change that no form sends. What makes, sends or pays something goes by the `act` that this gives: it
 * also knows when the last attempt got no answer.
 */
export function useSaving() {
  const isSaving = ref(false)
  const attempt = {}
  tellSaving(() => isSaving.value)
  function saving<T>(change: () => Promise<T>) {
    isSaving.value = true
    return change().finally(() => (isSaving.value = false))
  }
  /** The user's own time to agree isn't counted. */
  function actOnce<T>(call: () => Promise<ApiResponse<T> | undefined>, texts?: Act) {
    const begin = () => {
      isSaving.value = true
      return call()
    }
    return act(begin, { attempt, ...texts }).finally(() => (isSaving.value = false))
  }
  return { isSaving, saving, act: actOnce }
}
export type Saving = ReturnType<typeof useSaving>

export const discardTyped = '确认放弃填写的内容吗?'

/**
 * Asks for as long as there is something to give up: a save that was on its way may end well meanwhile. When the sign-in is
 * lost, its page would cover the question.
 */
export async function mayDiscard(isThere = () => true, question: string | string[] = discardTyped) {
  const over = new AbortController()
  const stop = watch(isThere, (still) => still || over.abort())
  const options = { type: 'info', deletes: true, confirmButtonText: '确认', closeOnClickModal: false } as const
  return ask(question, { ...options, until: AbortSignal.any([over.signal, currentSignIn()]) }).finally(stop)
}
