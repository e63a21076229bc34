import { currentSignIn } from './request'
import { CalledOff } from './response'

/** More would take all connections that the browser has for a host, and every small call would wait for a file. */
const atOnce = 3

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

  /**
   * Sends a file when it is its turn. With the signal that it is given, or with the sign-in, it leaves the queue or ends
   * on its way.
   */
  return async function sendInTurn<T>(send: (signal: AbortSignal) => Promise<T>, given?: AbortSignal): Promise<T> {
    const signal = given ? AbortSignal.any([currentSignIn(), given]) : currentSignIn()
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
}
