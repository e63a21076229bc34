import { onScopeDispose } from 'vue'
import { isChanging } from '@/core/changing'
import { hasTyped, mayReload } from '@/session/pages/leaving'

/** The key that makes the window anew waits for changes, and asks when something typed anywhere in it would be gone. */
export function askBeforeReload() {
  let asking = false
  async function press(event: KeyboardEvent) {
    if (event.code !== 'F5') return
    // Some fields store what was typed when they are left.
    ;(document.activeElement as HTMLElement | null)?.blur()
    if (!hasTyped() && !isChanging()) return
    event.preventDefault()
    if (asking) return
    asking = true
    if (await mayReload()) location.reload()
    asking = false
  }
  window.addEventListener('keydown', press)
  onScopeDispose(() => window.removeEventListener('keydown', press))
}
