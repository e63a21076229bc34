import { randomBytes } from 'node:crypto'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { Tokens } from './http/tokens'
import type { Stored } from './store/collection'
import type { Declared } from './store/declared'
import { Store } from './store/store'

/** Everything the platform knows, behind all of its endpoints. Each subject adds its collections in its records.ts. */
export interface World {
  store: Store
  /** Folder of all files that are served. */
  files: string
  tokens: Tokens
}

const declared = import.meta.glob<Record<string, Declared<Stored>>>('./subjects/*/records.ts', {
  import: 'collections',
  eager: true,
})

export const journalOf = (folder: string) => join(folder, 'world.jsonl')
export const filesOf = (folder: string) => join(folder, 'files')

/** Outlives the records, so that people stay signed in when those are laid out anew. */
function secretOf(folder: string) {
  const place = join(folder, 'secret')
  if (!existsSync(place)) writeFileSync(place, randomBytes(32).toString('hex'), { mode: 0o600 })
  return readFileSync(place, 'utf8')
}

export function openWorld(folder: string) {
  const store = new Store(journalOf(folder))
  const collections = Object.values(declared)
    .flatMap((subject) => Object.entries(subject))
    .map(([name, { firstId }]) => [name, store.collection(name, firstId)] as const)
  const world = { store, files: filesOf(folder), tokens: new Tokens(secretOf(folder)) }
  return { ...world, ...Object.fromEntries(collections) } as World
}
