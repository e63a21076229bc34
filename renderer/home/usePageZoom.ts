import { onScopeDispose, ref } from 'vue'

/** The width for which the page is laid out. */
const fullWidth = 1710

/** Narrower windows show the whole page smaller; wider ones leave it as it is. */
export function usePageZoom() {
  const fitting = () => Math.min(1, document.documentElement.clientWidth / fullWidth)
  const zoom = ref(fitting())
  const fit = () => void (zoom.value = fitting())
  window.addEventListener('resize', fit)
  onScopeDispose(() => window.removeEventListener('resize', fit))
  return zoom
}
