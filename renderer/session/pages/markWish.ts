import { markQuestions } from '@/core/asked'
import { markPlace } from './markPlace'

let latest = 0

/** Marks what the user turns to. It counts until they turn to something else. */
export function markWish() {
  const own = ++latest
  return () => own === latest
}

/**
 * For what has to be read before it can open: a dialog, a conversation, a page. It may open while it is what the user has
 * pressed last, on the page where they did, and they aren't in a dialog that has come since:
 *
 *     const mayOpen = markOpening()
 *     const flat = await orTell(found(flatDetail(id)))
 *     if (flat && mayOpen()) await openDialog(FlatForm, { flat })
 */
export function markOpening() {
  const [isLatest, isHere, isAsked] = [markWish(), markPlace(), markQuestions()]
  return () => isLatest() && isHere() && !isAsked()
}
