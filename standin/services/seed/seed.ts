import type { World } from '../model/world'
import { seedLookups } from './lookups'
import { seedPeople } from './people'

/** The parts of the small world that a fresh start finds. A part that is added later also reaches an older folder. */
const parts: Record<string, (world: World) => void> = {
  people: seedPeople,
  lookups: seedLookups,
}

export function seed(world: World) {
  const missing = Object.entries(parts).filter(([name]) => !world.seeded.find((part) => part.name === name))
  if (!missing.length) return
  world.store.together(() => {
    for (const [name, lay] of missing) {
      lay(world)
      world.seeded.add({ name })
    }
  })
}
