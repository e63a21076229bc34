import { onScopeDispose } from 'vue'
import { mayDiscard, useUnsavedBelow } from '@/core/forms/unsaved'

/** The key that makes the window anew asks first, when something typed anywhere in the window would be gone. */
export function askBeforeReload() {
  const unsaved = useUnsavedBelow()
  let asking = false
  async function press(event: KeyboardEvent) {
    if (event.code !== 'F5' || !unsaved.value) return
    event.preventDefault()
    if (asking) return
    asking = true
    if ((await mayDiscard(() => unsaved.value)) || !unsaved.value) location.reload()
    asking = false
  }
  window.addEventListener('keydown', press)
  onScopeDispose(() => window.removeEventListener('keydown', press))
}
