import { onScopeDispose } from 'vue'
import { mayDiscard, useUnsavedBelow } from '@/core/forms/unsaved'

/** Whether the shown page holds something typed that would go with it. */
let unsaved: { readonly value: boolean } | undefined
let question: Promise<boolean> | undefined
let free = 0

/** Called by the frame of a page that is not kept when it is left. */
export function useLeaving() {
  const own = useUnsavedBelow()
  unsaved = own
  onScopeDispose(() => unsaved === own && (unsaved = undefined))
}

/** Whether the page may make way for another one: asks when something typed into it would be lost. */
export async function mayLeave() {
  if (free || !unsaved?.value) return true
  // Going back in the history tells of the new address only after this, which takes back open questions.
  question ??= new Promise((done) => setTimeout(done)).then(() => mayDiscard()).finally(() => (question = undefined))
  return question
}

/** Leaves the page without a question: what was typed is kept elsewhere, done with, or was given up already. */
export async function leaveFreely<T>(go: () => Promise<T>) {
  free++
  try {
    return await go()
  } finally {
    free--
  }
}
