import { countAsChanging, tooLate } from '@/core/changing'
import { currentSignIn } from '@/core/request'
import { CalledOff } from '@/core/response'

const last = new Map<number | string, Promise<unknown>>()

/**
 * Changes of one record wait for each other. Where the services take it whole, a change that began before another was
 * stored would undo that one. What still waits when its sign-in ends is not made in the next one's name.
 */
export function inTurn<T>(record: number | string, change: () => Promise<T>): Promise<T> {
  const signIn = currentSignIn()
  const begin = () => {
    if (signIn.aborted) throw new CalledOff()
    return change()
  }
  const before = last.get(record)
  const turn = before ? Promise.race([before, tooLate()]) : Promise.resolve()
  const mine = countAsChanging(turn.then(begin))
  const ended = mine
    .catch(() => undefined)
    .finally(() => {
      if (last.get(record) === ended) last.delete(record)
    })
  last.set(record, ended)
  return mine
}
