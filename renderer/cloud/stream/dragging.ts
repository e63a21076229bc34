/*
 * Lets the mouse drag a button by changing its inline style. A press measures button and stage
 * once, and moves then place the button relative to them until the release. The flag that a move
 * sets outlives the release, so that the click handler can still ask for it.
 */
import { ref, type StyleValue } from 'vue'

/** Moves a button within its stage. `dragged` is true for the click with which a drag ends. */
export function useDragging() {
  const style = ref<StyleValue>()
  let moved = false

  function press(event: MouseEvent) {
    event.preventDefault()
    const button = event.currentTarget as HTMLElement
    const stage = button.closest('.cloud-stage')!.getBoundingClientRect()
    const start = button.getBoundingClientRect()
    const offset = { x: event.clientX - start.left, y: event.clientY - start.top }
    // Keeps the whole button on the stage: 50 wide on a stage of 800, its left edge stays between
    // 0 and 750.
    const within = (place: number, room: number) => Math.min(Math.max(place, 0), room)
    const over = new AbortController()
    moved = false

    const move = ({ clientX, clientY }: MouseEvent) => {
      moved = true
      const left = within(clientX - offset.x - stage.left, stage.width - start.width)
      const top = within(clientY - offset.y - stage.top, stage.height - start.height)
      if (left || top) style.value = { left: `${left}px`, top: `${top}px`, right: 'auto', transition: 'none' }
    }
    const release = () => {
      over.abort()
      style.value = { ...(style.value as object), transition: undefined }
    }
    // Listening on the window keeps the drag going when the pointer leaves the button; one signal
    // removes both listeners.
    window.addEventListener('mousemove', move, { signal: over.signal })
    window.addEventListener('mouseup', release, { signal: over.signal })
  }

  function dragged() {
    const was = moved
    moved = false
    return was
  }
  return { style, press, dragged }
}
