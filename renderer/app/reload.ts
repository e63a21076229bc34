import { onScopeDispose } from 'vue'
import { isChanging } from '@/core/runningChanges'
import { hasTyped, mayReload } from '@/session/pages/leaving'

/** The key that makes the window anew waits for changes, and asks when something typed anywhere in it would be gone. */
export function askBeforeReload() {
  let asking = false
  async function press(event: KeyboardEvent) {
    if (event.code !== 'F5') return
    if (asking) {
      event.preventDefault()
      return
    }
    // Some fields store what was typed when they are left.
    const field = document.activeElement as HTMLElement | null
    field?.blur()
    if (!hasTyped() && !isChanging()) return
    event.preventDefault()
    asking = true
    if (await mayReload()) location.reload()
    else field?.focus({ preventScroll: true })
    asking = false
  }
  window.addEventListener('keydown', press)
  onScopeDispose(() => window.removeEventListener('keydown', press))
}
