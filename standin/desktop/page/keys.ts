import { pressed } from '../menu/accelerator'
import { onMessage, tell } from './link'

let wanted: string[] = []
onMessage('keys', ({ keys }) => (wanted = keys))

/**
 * The application's menu hears a key only when the page did not want it. The browser's own use of the key (F5 would load
 * the page anew) must be stopped before that is known, so the page's wish is kept apart from that.
 */
export function hearKeys() {
  window.addEventListener(
    'keydown',
    (event) => {
      const accelerator = pressed(event)
      if (!wanted.includes(accelerator)) return
      let taken = false
      event.preventDefault()
      Object.defineProperties(event, {
        preventDefault: { value: () => (taken = true) },
        defaultPrevented: { get: () => taken },
      })
      setTimeout(() => taken || tell({ kind: 'key', accelerator }))
    },
    true,
  )
}
