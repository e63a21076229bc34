import type { World } from '../model/world'
import { seedChat } from './chat'
import { seedFiles } from './files'
import { seedLookups } from './lookups'
import { seedCart, seedCommunity, seedGoodsFiles, seedMaterials } from './market'
import { seedMoney } from './money'
import { seedPeople } from './people'
import { seedEstates, seedProjects } from './projects'
import { seedArticles, seedNotices } from './reading'

/** The parts of the small world that a fresh start finds. A part that is added later also reaches an older folder. */
const parts: Record<string, (world: World) => void> = {
  people: seedPeople,
  lookups: seedLookups,
  files: seedFiles,
  articles: seedArticles,
  notices: seedNotices,
  estates: seedEstates,
  projects: seedProjects,
  materials: seedMaterials,
  goodsFiles: seedGoodsFiles,
  community: seedCommunity,
  cart: seedCart,
  chat: seedChat,
  money: seedMoney,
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
