import { onMounted, onUnmounted, type Ref } from 'vue'
import { storage } from '@/core/storage'

const patience = 3000

/** The page opens where it was left, as soon as it has grown so far. Gives what keeps the place on every scroll. */
export function useKeptScroll(page: Readonly<Ref<HTMLElement | null>>) {
  let wanted = parseInt(storage.text('chat_home_scroll_position')) || 0
  const arrive = () => {
    if (!wanted || !page.value) return
    page.value.scrollTo(0, wanted)
    if (page.value.scrollTop >= wanted - 1) wanted = 0
  }
  const grown = new ResizeObserver(arrive)

  onMounted(() => {
    for (const part of page.value!.children) grown.observe(part)
    arrive()
    // A page that has become shorter is not waited for.
    setTimeout(() => (wanted = 0), patience)
    // Whoever scrolls by themselves has another place in mind.
    for (const event of ['wheel', 'pointerdown', 'keydown'])
      page.value!.addEventListener(event, () => (wanted = 0), { passive: true })
  })
  onUnmounted(() => grown.disconnect())

  return () => {
    // A last event may come when the page has gone.
    if (wanted || !page.value?.isConnected) return
    // Rounded: on a page shown smaller, the place would move up a little with every visit.
    storage.setText('chat_home_scroll_position', Math.round(page.value.scrollTop))
  }
}
