import { onUnmounted, shallowRef } from 'vue'

/** Pixels in a millisecond that nobody can follow. */
const tooFast = 4

/** Whether a list races past its user, who looks for a place far down: pictures on the way there need not load. */
export function useRacing() {
  const racing = shallowRef(false)
  let last = { place: 0, time: 0 }
  let rest: ReturnType<typeof setTimeout> | undefined

  function scrolled({ target, timeStamp: time }: Event) {
    const place = (target as HTMLElement).scrollTop
    racing.value = Math.abs(place - last.place) > tooFast * (time - last.time)
    last = { place, time }
    clearTimeout(rest)
    rest = setTimeout(() => (racing.value = false), 100)
  }
  onUnmounted(() => clearTimeout(rest))
  return { racing, scrolled }
}
