import { onActivated, onMounted, type Ref } from 'vue'

/** A scrolled box stands where it was left when its kept page is shown again: outside the document it forgets that. */
export function useKeptPlace(box: Readonly<Ref<HTMLElement | null>>) {
  let place: ScrollToOptions = {}
  onMounted(() =>
    box.value?.addEventListener(
      'scroll',
      ({ target }) => {
        const { isConnected, scrollTop, scrollLeft } = target as HTMLElement
        if (isConnected) place = { top: scrollTop, left: scrollLeft }
      },
      { passive: true },
    ),
  )
  onActivated(() => box.value?.scrollTo(place))
  return {
    /** For what begins anew while it is out of sight. */
    forget() {
      place = { top: 0 }
    },
  }
}
