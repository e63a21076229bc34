import { computed, inject, type InjectionKey, onScopeDispose, provide, type ShallowRef, shallowRef } from 'vue'
import { markQuestions } from '@/core/asked'

/** Holds something while the run lasts: what tells whether it waits for an answer of the user. */
type Run = ShallowRef<(() => boolean) | undefined>
/** What is being done with the rows of a list, by row and button. It outlives rows that are scrolled or paged away. */
export type Runs = Map<string, Run>

const placeInRow: InjectionKey<() => { runs: Runs; name: string }> = Symbol('place in a row')

/** Called by whatever draws one row: its buttons are told apart by their order. */
export function provideRow(runs: Runs, row: string) {
  const taken = new Set<number>()
  provide(placeInRow, () => {
    let place = 0
    while (taken.has(place)) place++
    taken.add(place)
    onScopeDispose(() => taken.delete(place))
    return { runs, name: `${row} ${place}` }
  })
}

/**
 * One run at a time: pressed again meanwhile, nothing happens. As long as it only waits for a dialog or question of its
 * own, it isn't `running`.
 */
export function useRunning(act: () => Promise<unknown>) {
  const place = inject(placeInRow, undefined)?.()
  const now: Run = place?.runs.get(place.name) ?? shallowRef()
  async function run() {
    if (now.value) return
    now.value = markQuestions()
    place?.runs.set(place.name, now)
    try {
      await act()
    } finally {
      now.value = undefined
      place?.runs.delete(place.name)
    }
  }
  return { running: computed(() => now.value !== undefined && !now.value()), run }
}
