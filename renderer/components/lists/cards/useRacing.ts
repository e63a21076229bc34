import { onUnmounted, shallowRef } from 'vue'

/** Whether a list races past its user, who looks for a place far down: pictures on the way there need not load. */
export function useRacing() {
  const racing = shallowRef(false)
  let last = 0
  let rest: ReturnType<typeof setTimeout> | undefined

  function scrolled({ target }: Event) {
    const { scrollTop, clientHeight } = target as HTMLElement
    // Half a screen from one frame to the next: nobody can follow.
    racing.value = Math.abs(scrollTop - last) > clientHeight / 2
    last = scrollTop
    clearTimeout(rest)
    rest = setTimeout(() => (racing.value = false), 100)
  }
  onUnmounted(() => clearTimeout(rest))
  return { racing, scrolled }
}
