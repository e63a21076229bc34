import { onUnmounted, type Ref, ref, watch } from 'vue'
import { bus } from '@/core/bus'

/**
 * The zoom at which cards fill a row: with more than half a card's place left over they shrink and one more fits in,
 * else they grow. `free` stays free of them. Nothing when not even one fits, or the place is hidden.
 */
export function fitZoom(width: number, place: number, free = 0) {
  const count = Math.floor(width / place)
  const rest = (width % place) - free
  if (count < 1) return undefined
  return rest > place / 2 ? 1 - (place - rest) / count / place : 1 + rest / count / place
}

/** The scale of a grid's cards, which Ctrl and the mouse wheel change in all grids of the window together. */
export function useWheelZoom() {
  const zoom = ref(1)
  /** The user has chosen it, which outlives a change of the window. */
  const isChosen = ref(false)
  function choose(next: number) {
    zoom.value = next
    isChosen.value = true
  }
  bus.on('scrollZoomIn', () => choose(Math.max(0.5, zoom.value - 0.05)))
  bus.on('scrollZoomOut', () => choose(Math.min(1.5, zoom.value + 0.05)))
  return { zoom, isChosen }
}

/** The inner size of an element, kept current. While the element is hidden it keeps the one it had. */
function useSide(element: Readonly<Ref<HTMLElement | null>>, side: 'width' | 'height') {
  const size = ref(0)
  const measured = new ResizeObserver(([entry]) => (size.value = entry?.contentRect[side] || size.value))
  // Drawers and dialogs draw their content later than themselves.
  watch(element, (element) => element && measured.observe(element), { flush: 'post' })
  onUnmounted(() => measured.disconnect())
  return size
}
export const useWidth = (element: Readonly<Ref<HTMLElement | null>>) => useSide(element, 'width')
export const useHeight = (element: Readonly<Ref<HTMLElement | null>>) => useSide(element, 'height')
