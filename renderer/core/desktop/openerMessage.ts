import { shallowRef, watch } from 'vue'
import { hear } from './desktop'

/** What this window was handed by the one that opened it. It comes before the screen that it is meant for. */
const handed = shallowRef<string>()
hear('new-window-message', (text) => (handed.value = text))

/** Takes what was handed over, now and later on, until the component ends. */
export const hearOpener = (listener: (text: string) => void) =>
  watch(
    handed,
    (text) => {
      if (text === undefined) return
      handed.value = undefined
      listener(text)
    },
    { immediate: true },
  )
