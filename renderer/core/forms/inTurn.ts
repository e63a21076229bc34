import { countAsChanging, tooLate } from '@/core/runningChanges'
import { currentSignIn } from '@/core/request'
import { CalledOff } from '@/core/response'

/** By the record's id, which services write as a number or as text. */
const last = new Map<string, Promise<unknown>>()

/** Done when what was to be changed in a record before has been. Fails when the sign-in ends meanwhile. */
export async function turnOf(record: number | string) {
  const signIn = currentSignIn()
  const before = last.get(String(record))
  if (before) await Promise.race([before, tooLate()])
  if (signIn.aborted) throw new CalledOff()
}

/**
 * Changes of one record wait for each other, for `longestChange` at most: then the next begins all the same. Where the
 * services take a record whole, a change that began before another was stored would undo that one. What still waits when
 * its sign-in ends is not made in the next one's name.
 */
export function inTurn<T>(record: number | string, change: () => Promise<T>): Promise<T> {
  const mine = countAsChanging(turnOf(record).then(change))
  const ended = mine
    .catch(() => undefined)
    .finally(() => {
      if (last.get(String(record)) === ended) last.delete(String(record))
    })
  last.set(String(record), ended)
  return mine
}
