import { watch } from 'vue'

/** What another question or page brings is read from its beginning. */
export const beginAtTop = (list: { asked: number; page?: number }, toTop: () => void) =>
  watch(() => [list.asked, list.page], toTop)
