import { onScopeDispose } from 'vue'
import { mayDiscard } from '@/core/forms/unsaved'
import { hasTyped, losses } from '@/session/pages/leaving'

/** The key that makes the window anew asks first, when something typed anywhere in the window would be gone. */
export function askBeforeReload() {
  let asking = false
  async function press(event: KeyboardEvent) {
    if (event.code !== 'F5' || !hasTyped()) return
    event.preventDefault()
    if (asking) return
    asking = true
    if ((await mayDiscard(hasTyped, losses())) || !hasTyped()) location.reload()
    asking = false
  }
  window.addEventListener('keydown', press)
  onScopeDispose(() => window.removeEventListener('keydown', press))
}
