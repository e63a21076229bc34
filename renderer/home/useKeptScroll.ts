import { onMounted, type Ref } from 'vue'
import { storage } from '@/core/storage'

/** The page opens where it was left. Gives what keeps the place on every scroll. */
export function useKeptScroll(page: Readonly<Ref<HTMLElement | null>>) {
  onMounted(() => page.value?.scrollTo(0, parseInt(storage.text('chat_home_scroll_position')) || 0))
  return () => {
    // A last event may come when the page has gone.
    if (!page.value?.isConnected) return
    // Rounded: on a page shown smaller, the place would move up a little with every visit.
    storage.setText('chat_home_scroll_position', Math.round(page.value.scrollTop))
  }
}
