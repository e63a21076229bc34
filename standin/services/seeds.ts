import { createHash } from 'node:crypto'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { filesOf, journalOf, openWorld, type World } from './world'

interface Seed {
  /** Lays out what a fresh start finds of the subject. */
  seed: (world: World) => void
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

function layOut(world: World) {
  const laid = new Set<string>()
  function lay(subject: string) {
    const { seed, after = [] } = seeds.get(subject) ?? {}
    if (!seed) throw new Error(`There is no ${subject}/seed.ts`)
    if (laid.has(subject)) return
    laid.add(subject)
    after.forEach(lay)
    seed(world)
  }
  for (const subject of seeds.keys()) lay(subject)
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
  if (!isCurrent) {
    world.store.together(() => layOut(world))
    writeFileSync(note, version)
  }
  return world
}
