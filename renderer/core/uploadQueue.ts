import { bus } from './bus'
import { currentSignIn, currentWork, isLost } from './request'
import { CalledOff } from './response'

/** More would take all connections that the browser has for a host, and every small call would wait for a file. */
const atOnce = 3

const signedInAgain = (awaited: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    const stop = bus.once('signedInAgain', resolve)
    awaited.addEventListener('abort', () => {
      stop()
      reject(new CalledOff())
    })
  })

/** Files on their way to one service. Those for others don't wait for them: films take long. */
export function uploadQueue() {
  let underway = 0
  const waiting = new Set<() => void>()

  const turn = (signal: AbortSignal) =>
    new Promise<void>((resolve, reject) => {
      const leave = () => {
        waiting.delete(begin)
        reject(new CalledOff())
      }
      const begin = () => {
        waiting.delete(begin)
        signal.removeEventListener('abort', leave)
        resolve()
      }
      waiting.add(begin)
      signal.addEventListener('abort', leave)
    })

  async function sendOnce<T>(send: (signal: AbortSignal) => Promise<T>, signal: AbortSignal): Promise<T> {
    if (signal.aborted) throw new CalledOff()
    if (underway < atOnce) underway++
    else await turn(signal)
    try {
      return await send(signal)
    } finally {
      const [next] = waiting
      // It takes over this place.
      if (next) next()
      else underway--
    }
  }

  /**
   * Sends a file when it is its turn. With the signal that it is given, or with its user's work, it leaves the queue or
   * ends on its way. What a lost sign-in has stopped is sent again when its user is back.
   */
  return async function sendInTurn<T>(send: (signal: AbortSignal) => Promise<T>, given?: AbortSignal): Promise<T> {
    const signIn = currentSignIn()
    const awaited = given ? AbortSignal.any([currentWork(), given]) : currentWork()
    const isStopped = () => isLost(signIn) && !awaited.aborted
    try {
      const answer = await sendOnce(send, AbortSignal.any([signIn, awaited]))
      // A refused call gives nothing.
      if (answer !== undefined || !isStopped()) return answer
    } catch (failure) {
      if (!isStopped()) throw failure
    }
    await signedInAgain(awaited)
    return sendInTurn(send, awaited)
  }
}
