import { onScopeDispose, shallowReactive, watch } from 'vue'
import { changesEnd, isChanging, tooLate } from '@/core/runningChanges'
import { windowKind } from '@/core/desktop/windowKind'
import { markErrors } from '@/core/failing'
import { discardTyped, mayDiscard, useSavingBelow, useUnsavedBelow } from '@/core/forms/unsaved'
import { underVeil } from '@/core/underVeil'
import { hasDrafts } from '../drafts'
import { lossElsewhere, tellLoss } from './otherWindows'

/** Something that goes when the shown page does: the page itself, or what stands open over it. */
interface Passing {
  /** Whether something typed would be lost. */
  losesTyped: () => boolean
  /** Whether that is being saved. */
  saves?: () => boolean
  /** The user has given up what was typed. */
  givenUp?: () => void
}
const passing = shallowReactive(new Set<Passing>())
/** Whether anything in this window holds something typed. */
let unsavedAnywhere: { readonly value: boolean } | undefined
let question: Promise<boolean> | undefined
let free = 0

/** Called by what stands open over a page. */
export function goWithPage(part: Passing) {
  passing.add(part)
  onScopeDispose(() => passing.delete(part))
}

/** Called by the frame of a page that is not kept when it is left. */
export function useLeaving() {
  const unsaved = useUnsavedBelow()
  const saving = useSavingBelow()
  goWithPage({ losesTyped: () => unsaved.value, saves: () => saving.value })
}

/** Called by what holds all pages and dialogs. */
export function useWindow() {
  unsavedAnywhere = useUnsavedBelow()
  // For what stands in a page that is kept.
  useSavingBelow()
  // The main window keeps half-written messages for who comes back to their role. Those of others close with them.
  if (windowKind !== 'main') tellLoss('typed', () => hasTyped() || hasDrafts())
}

/**
 * Messages on their way into a conversation. They go on when their page is left, and end with their user. Whoever only
 * waits until all is stored, such as an export, doesn't wait for them.
 */
const messages = shallowReactive(new Set<Promise<unknown>>())

export function countAsSending<T>(message: Promise<T>) {
  messages.add(message)
  return message.finally(() => messages.delete(message))
}
async function messagesEnd() {
  while (messages.size) await Promise.all(messages)
}

/** What the user is asked before all of this window goes. */
export const losses = () => [
  ...(unsavedAnywhere?.value ? [discardTyped] : []),
  ...(messages.size ? ['消息还在发送，确认放弃吗?'] : []),
]

/** Whether something anywhere in this window isn't saved, or sent, yet. */
export const hasTyped = () => losses().length > 0

/** Whether the page may make way for another one: asks when something typed into it, or over it, would be lost. */
export async function mayLeave() {
  if (free > 0) return true
  await savesEnd()
  const losing = [...passing].filter(({ losesTyped }) => losesTyped())
  if (!losing.length) return true
  const isGivenUp = await mayLose(() => losing.some(({ losesTyped }) => losesTyped()))
  if (isGivenUp) for (const { givenUp } of losing) givenUp?.()
  return isGivenUp
}

/** How a save ends decides what would be lost, and whether its dialog is still there. */
async function savesEnd() {
  const saving = () => [...passing].some(({ saves }) => saves?.())
  if (saving()) await new Promise((done) => watch(saving, () => setTimeout(done), { once: true }))
}

/** Waits for what is being changed or sent, as long as that may take. */
async function workEnds() {
  const allEnd = () => Promise.all([changesEnd(), Promise.race([messagesEnd(), tooLate()])])
  if (isChanging() || messages.size) await underVeil('正在保存...', allEnd)
}

/**
 * Whether the user, their role or the program may go: asks about all that is open, also in other windows. A rented
 * computer outlives another role, and half-written messages outlive their user. What a lost sign-in has `cutOff` isn't
 * worth waiting for: only its own user sends it on.
 */
export async function mayEnd({ endsRented = false, endsDrafts = false, cutOff = false } = {}) {
  if (!cutOff) await workEnds()
  // Who gives up a page hasn't given up all the rest.
  await question
  const elsewhere = await lossElsewhere(endsRented ? undefined : ['typed'])
  const lost = () => [...losses(), ...(endsDrafts && hasDrafts() ? ['确认放弃未发送的消息吗?'] : []), ...elsewhere]
  return !lost().length || mayLose(() => lost().length > 0, lost())
}

/** Whether this window may be made anew: asks about all that is open in it. */
export async function mayReload() {
  const hasFailed = markErrors()
  await workEnds()
  await question
  // Whoever has made a call tells of its failure a moment later.
  await new Promise((done) => setTimeout(done))
  if (hasFailed()) return false
  const lost = () => [...losses(), ...(isChanging() ? ['更改还在保存，确认放弃吗?'] : [])]
  return mayLose(() => hasFailed() || lost().length > 0, lost())
}

async function mayLose(isThere: () => boolean, asked?: string[]) {
  question ??= new Promise((done) => setTimeout(done))
    // A save that has just ended well leaves nothing to give up.
    .then(() => isThere() && mayDiscard(isThere, asked))
    .finally(() => (question = undefined))
  return (await question) || !isThere()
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
