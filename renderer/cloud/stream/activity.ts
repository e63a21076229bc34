import { onScopeDispose, ref } from 'vue'

/** Counts the seconds since the mouse last moved, and tells once when there are too many. */
export function useActivity(limit: number, onIdle: () => void) {
  const count = ref(0)
  let timer: ReturnType<typeof setInterval> | undefined
  const moved = () => (count.value = 0)

  function start() {
    timer = setInterval(() => {
      if (++count.value !== limit) return
      clearInterval(timer)
      onIdle()
    }, 1000)
    window.addEventListener('mousemove', moved)
  }
  onScopeDispose(() => {
    clearInterval(timer)
    window.removeEventListener('mousemove', moved)
  })
  return { count, start }
}
