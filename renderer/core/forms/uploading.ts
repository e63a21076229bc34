import { watch } from 'vue'
import { currentWork } from '@/core/request'
import { flagBelow } from './below'

/**
 * A field that uploads calls `haveFormWait`: the form above it saves nothing meanwhile, also when the field isn't shown
 * any more. It gives the number of the form's record: what arrives under another one is dropped.
 */
export const [useUploadsBelow, haveFormWait] = flagBelow('uploading fields', { lasts: true })

/** A signal for what is being sent: it ends as soon as nobody waits for that any more, and with its user's work. */
export function sendingWhile(isAwaited: () => boolean) {
  const sending = new AbortController()
  const stop = watch(isAwaited, (goesOn) => goesOn || sending.abort())
  return { signal: AbortSignal.any([currentWork(), sending.signal]), stop }
}

/** Takes uploads that have failed out of the lists that a form holds. They had been told. */
export function dropFailed(fields: object) {
  for (const value of Object.values(fields)) {
    if (Array.isArray(value)) {
      const left = value.filter((entry) => entry?.status !== 'fail')
      if (left.length < value.length) value.splice(0, value.length, ...left)
    }
    if (value && typeof value === 'object') dropFailed(value)
  }
}
