import { createHash } from 'node:crypto'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { filesOf, journalOf, openWorld, type World } from './world'

interface Seed {
  /** Lays out what a fresh start finds of the subject. */
  seed: (world: World) => void
  /** Lays in what is too much to be written down, at every start. */
  stock?: (world: World) => void
  /** Subjects whose records it needs. */
  after?: string[]
}

const seeds = new Map(
  Object.entries(import.meta.glob<Seed>('./subjects/*/seed.ts', { eager: true })).map(([file, seed]) => [
    basename(dirname(file)),
    seed,
  ]),
)

const sources = import.meta.glob<string>('./subjects/*/{records,seed*}.ts', {
  query: '?raw',
  import: 'default',
  eager: true,
})
const version = createHash('sha256').update(JSON.stringify(sources)).digest('hex')

/** Each subject once, after those that it needs. */
function inOrder() {
  const ordered = new Set<Seed>()
  function add(subject: string) {
    const seed = seeds.get(subject)
    if (!seed) throw new Error(`There is no ${subject}/seed.ts`)
    seed.after?.forEach(add)
    ordered.add(seed)
  }
  for (const subject of seeds.keys()) add(subject)
  return [...ordered]
}

/** Opens the world of that folder. One that other seeds have laid out begins anew: half of each would fit nothing. */
export function openSeededWorld(folder: string) {
  const note = join(folder, 'seeds')
  const isCurrent = existsSync(note) && readFileSync(note, 'utf8') === version
  if (!isCurrent) {
    if (existsSync(journalOf(folder))) console.log('The seeds have changed: all records and uploads begin anew.')
    for (const old of [note, journalOf(folder), filesOf(folder)]) rmSync(old, { recursive: true, force: true })
  }
  const world = openWorld(folder)
  const { store } = world
  if (isCurrent) {
    for (const { stock } of inOrder()) stock?.(world)
    store.tidy()
    return world
  }
  store.together(() => {
    for (const { seed, stock } of inOrder()) {
      seed(world)
      stock?.(world)
    }
  })
  writeFileSync(note, version)
  return world
}
