import { Collection, type Stored } from './collection'
import { Journal } from './journal'

/** All collections of the stand-in, kept in memory and in one journal. */
export class Store {
  private readonly journal: Journal
  private readonly collections = new Map<string, Collection<Stored>>()
  /** While seeds are laid out, changes are written together at the end. */
  private gathering = false
  /** Lines of the journal as it was found. */
  private readonly written: number

  constructor(path: string) {
    this.journal = new Journal(path)
    const entries = this.journal.read()
    for (const entry of entries) this.named(entry.in).restore(entry)
    this.written = entries.length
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
    this.journal.replace(this.entries())
  }

  /** Writes the journal anew when most of it is history. Stock has to be there by then. */
  tidy() {
    const entries = this.entries()
    if (this.written > 2 * entries.length + 1000) this.journal.replace(entries)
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

  private entries() {
    return [...this.collections.values()].flatMap((collection) => collection.entries())
  }
}
