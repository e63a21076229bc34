import { onActivated, onMounted, onUnmounted, type Ref } from 'vue'

/**
 * A scrolled box stands where it was left when it is shown again, with its kept page or within it. Out of sight it can't be
 * scrolled, and outside the document it forgets its place.
 */
export function useKeptPlace(box: Readonly<Ref<HTMLElement | null>>) {
  let place: ScrollToOptions = {}
  let isSeen = false
  const comeBack = () => box.value?.scrollTo(place)
  const seen = new ResizeObserver(([entry]) => {
    const wasSeen = isSeen
    isSeen = entry!.contentRect.height > 0
    if (isSeen && !wasSeen) comeBack()
  })
  onMounted(() => {
    if (!box.value) return
    seen.observe(box.value)
    box.value.addEventListener(
      'scroll',
      ({ target }) => {
        const { clientHeight, scrollTop, scrollLeft } = target as HTMLElement
        if (clientHeight) place = { top: scrollTop, left: scrollLeft }
      },
      { passive: true },
    )
  })
  onActivated(comeBack)
  onUnmounted(() => seen.disconnect())
  return {
    /** Also for what begins anew while it is out of sight. */
    jumpToTop() {
      place = { top: 0 }
      comeBack()
    },
  }
}
