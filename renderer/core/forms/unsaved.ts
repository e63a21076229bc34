import { watch } from 'vue'
import { ask } from '@/core/prompts'
import { flagBelow } from './below'

/** A form calls `tellUnsaved`: the frame around it asks before it closes over what was typed. */
export const [useUnsavedBelow, tellUnsaved] = flagBelow('unsaved forms')

/** A form calls `tellSaving`: the frame around it stays, so that a refused save finds what was typed again. */
export const [useSavingBelow, tellSaving, useSavingBeside] = flagBelow('saving forms')

/** Asks for as long as there is something to give up: a save that was on its way may end well meanwhile. */
export async function mayDiscard(isThere = () => true) {
  const over = new AbortController()
  const stop = watch(isThere, (still) => still || over.abort())
  const options = { type: 'info', deletes: true, confirmButtonText: '确认', closeOnClickModal: false } as const
  return ask('确认放弃填写的内容吗?', { ...options, until: over.signal }).finally(stop)
}
