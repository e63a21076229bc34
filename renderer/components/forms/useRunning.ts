import { inject, type InjectionKey, onScopeDispose, provide, type Ref, ref } from 'vue'

/** What is being done with the rows of a list, by row and button. It outlives rows that are scrolled or paged away. */
export type Runs = Map<string, Ref<boolean>>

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

/** One run at a time: pressed again meanwhile, nothing happens. */
export function useRunning(act: () => Promise<unknown>) {
  const place = inject(placeInRow, undefined)?.()
  const running = place?.runs.get(place.name) ?? ref(false)
  async function run() {
    if (running.value) return
    running.value = true
    place?.runs.set(place.name, running)
    try {
      await act()
    } finally {
      running.value = false
      place?.runs.delete(place.name)
    }
  }
  return { running, run }
}
