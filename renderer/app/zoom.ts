import { onScopeDispose } from 'vue'
import { bus } from '@/core/bus'

/** Ctrl with the wheel enlarges what the shown screen holds, not the page. */
export function zoomByWheel() {
  function zoom(event: WheelEvent) {
    if (!event.ctrlKey) return
    event.preventDefault()
    bus.emit(event.deltaY > 0 ? 'scrollZoomIn' : 'scrollZoomOut')
  }
  window.addEventListener('wheel', zoom, { passive: false })
  onScopeDispose(() => window.removeEventListener('wheel', zoom))
}
