import { Collection, type Stored } from './collection'
import { Journal, type Entry } from './journal'

interface Step {
  entries: Entry[]
  undo: (() => void)[]
}

/** All collections of the stand-in, kept in memory and in one journal. */
export class Store {
  private readonly journal: Journal
  private readonly collections = new Map<string, Collection<Stored>>()
  /** While seeds are laid out, changes are written together at the end. */
  private gathering = false
  /** What the running step has changed so far, and how to take it back. */
  private running?: Step
  /** Changes in the journal as it was found. */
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

  /**
   * Runs changes that only count together, such as a payment and what was bought: they become one line of the journal,
   * and none of them has happened when one fails or is refused. What is awaited within them is no longer part of it.
   */
  step<T>(changes: () => T): T {
    if (this.running) return changes()
    const running: Step = { entries: [], undo: [] }
    this.running = running
    try {
      const result = changes()
      if (running.entries.length && !this.gathering) this.journal.write(running.entries)
      return result
    } catch (error) {
      for (const undo of running.undo.toReversed()) undo()
      throw error
    } finally {
      this.running = undefined
    }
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
      collection = new Collection(name, (entry, undo) => {
        if (this.running) {
          this.running.entries.push(entry)
          this.running.undo.push(undo)
        } else if (!this.gathering) this.journal.write(entry)
      })
      this.collections.set(name, collection)
    }
    return collection
  }

  private entries() {
    return [...this.collections.values()].flatMap((collection) => collection.entries())
  }
}
