import { Collection, type Stored } from './collection'
import { Journal } from './journal'

/** All collections of the stand-in, kept in memory and in one journal. */
export class Store {
  private readonly journal: Journal
  private readonly collections = new Map<string, Collection<Stored>>()
  /** While seeds are laid out, changes are written together at the end. */
  private gathering = false

  constructor(path: string) {
    this.journal = new Journal(path)
    const entries = this.journal.read()
    for (const entry of entries) this.named(entry.in).restore(entry)
    const records = [...this.collections.values()].reduce((sum, { size }) => sum + size, 0)
    if (entries.length > 2 * records + 1000) this.compact()
  }

  /** The collection of that name; its ids begin at `firstId`. */
  collection<T extends Stored>(name: string, firstId = 1) {
    const collection = this.named(name)
    collection.startAt(firstId)
    return collection as unknown as Collection<T>
  }

  /** Runs many changes and writes them in one step: all of them last, or none. */
  together(changes: () => void) {
    this.gathering = true
    try {
      changes()
    } finally {
      this.gathering = false
    }
    this.compact()
  }

  close() {
    this.journal.close()
  }

  private named(name: string) {
    let collection = this.collections.get(name)
    if (!collection) {
      collection = new Collection(name, (entry) => {
        if (!this.gathering) this.journal.write(entry)
      })
      this.collections.set(name, collection)
    }
    return collection
  }

  private compact() {
    this.journal.replace([...this.collections.values()].flatMap((collection) => collection.entries()))
  }
}
