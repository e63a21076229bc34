import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import { Tokens } from '../http/tokens'
import type { Stored } from '../store/collection'
import { Store } from '../store/store'
import type { Brand, DictEntry } from './lookups'
import type { Account, District, Org, User } from './people'

interface Secret extends Stored {
  text: string
}

/** A part of the seed that was laid out. */
interface Seeded extends Stored {
  name: string
}

/** Everything the platform knows, behind all of its endpoints. */
export function openWorld(folder: string) {
  const store = new Store(join(folder, 'world.jsonl'))
  const secrets = store.collection<Secret>('secrets')
  const { text } = secrets.get(1) ?? secrets.add({ text: randomBytes(32).toString('hex') })
  return {
    store,
    files: join(folder, 'files'),
    tokens: new Tokens(text),
    seeded: store.collection<Seeded>('seeded'),
    accounts: store.collection<Account>('accounts'),
    users: store.collection<User>('users', 4001),
    orgs: store.collection<Org>('orgs'),
    districts: store.collection<District>('districts'),
    brands: store.collection<Brand>('brands'),
    dictionary: store.collection<DictEntry>('dictionary'),
  }
}

export type World = ReturnType<typeof openWorld>
