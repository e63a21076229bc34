import { computed, onMounted, onUnmounted, shallowRef, watch } from 'vue'

/** In one go. More don't fit into a window. */
const some = 8

/** The rows of a long form, each with fields of its own: at first those that can be seen, soon the rest. */
export function useSeenFirst<Row>(rows: () => Row[]) {
  const count = shallowRef(some)
  let waiting = 0

  function goOn() {
    cancelIdleCallback(waiting)
    if (count.value >= rows().length) return
    waiting = requestIdleCallback(
      () => {
        count.value += some
        goOn()
      },
      { timeout: 200 },
    )
  }
  onMounted(goOn)
  watch(() => rows().length, goOn)
  onUnmounted(() => cancelIdleCallback(waiting))
  return computed(() => rows().slice(0, count.value))
}
