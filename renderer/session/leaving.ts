import { onScopeDispose } from 'vue'
import { mayDiscard, useUnsavedBelow } from '@/core/forms/unsaved'

type Unsaved = { readonly value: boolean } | undefined

/** Whether the shown page holds something typed that would go with it; and whether anything in this window does. */
let unsaved: Unsaved
let unsavedAnywhere: Unsaved
let question: Promise<boolean> | undefined
let free = 0

/** Called by the frame of a page that is not kept when it is left. */
export function useLeaving() {
  const own = useUnsavedBelow()
  unsaved = own
  onScopeDispose(() => unsaved === own && (unsaved = undefined))
}

/** Called by what holds all pages and dialogs. */
export function useWindow() {
  unsavedAnywhere = useUnsavedBelow()
}

/** Whether something typed anywhere in this window isn't saved. */
export const hasTyped = () => Boolean(unsavedAnywhere?.value)

/** Whether the page may make way for another one: asks when something typed into it would be lost. */
export const mayLeave = async () => free > 0 || mayLose(unsaved)

/** The same for all that is open: the user, their role or the program is about to go. */
export const mayEnd = () => mayLose(unsavedAnywhere)

async function mayLose(typed: Unsaved) {
  if (!typed?.value) return true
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
