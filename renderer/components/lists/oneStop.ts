import type { ObjectDirective } from 'vue'

const steps: Record<string, number> = {
  ArrowLeft: -1,
  ArrowUp: -1,
  ArrowRight: 1,
  ArrowDown: 1,
  Home: -Infinity,
  End: Infinity,
}
const chosen = "[aria-selected='true'], [aria-current='page']"

/**
 * Makes a menu or a row of tabs one stop of the Tab key: `v-one-stop="'[role=tab]'"` names its entries. The key leads to
 * the chosen one, and arrows to the others.
 */
export const vOneStop: ObjectDirective<HTMLElement, string> = {
  mounted(box, { value: selector }) {
    const entries = () => [...box.querySelectorAll<HTMLElement>(selector)]
    box.addEventListener('keydown', (event) => {
      const all = entries()
      const place = all.indexOf(event.target as HTMLElement)
      const step = steps[event.key]
      if (place < 0 || !step) return
      event.preventDefault()
      all[Math.min(Math.max(place + step, 0), all.length - 1)]!.focus()
    })
    box.addEventListener('focusin', ({ target }) => settle(entries(), target))
    box.addEventListener('focusout', ({ relatedTarget }) => settle(entries(), relatedTarget))
    // Entries and choices may also change where the component that uses this has nothing to draw.
    new MutationObserver(() => settle(entries())).observe(box, {
      subtree: true,
      childList: true,
      attributeFilter: ['aria-selected', 'aria-current'],
    })
    settle(entries())
  },
}

function settle(entries: HTMLElement[], focused: EventTarget | null = document.activeElement) {
  const stop =
    entries.find((entry) => entry === focused) ?? entries.find((entry) => entry.matches(chosen)) ?? entries[0]
  for (const entry of entries) entry.tabIndex = entry === stop ? 0 : -1
}
