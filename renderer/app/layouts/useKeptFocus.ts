import { nextTick, onScopeDispose } from 'vue'
import { router } from '@/session/pages/router'

/** Whoever works by keyboard goes on in a kept page where they left it. */
export function useKeptFocus() {
  const places = new Map<string, HTMLElement>()
  const stop = router.afterEach(async (to, from) => {
    const left = document.activeElement
    if (from.meta.keepAlive && left instanceof HTMLElement) {
      if (left.matches('.page :focus-visible')) places.set(from.path, left)
      else places.delete(from.path)
    }
    await nextTick()
    if (document.activeElement === document.body) places.get(to.path)?.focus({ preventScroll: true })
  })
  onScopeDispose(stop)
}
