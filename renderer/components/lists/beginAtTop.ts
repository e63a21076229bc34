import { watch } from 'vue'
import type { PagedList } from '@/core/lists/usePagedList'

/** What another question or page brings is read from its beginning. */
export const beginAtTop = (list: Pick<PagedList<unknown>, 'asked' | 'page'>, toTop: () => void) =>
  watch(() => [list.asked, list.page], toTop)
