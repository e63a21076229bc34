import type { Entry } from './journal'

export interface Stored {
  readonly id: number
}

/** Records of one kind by their id. They are never changed in place: `change` puts a new record there. */
export class Collection<T extends Stored> {
  private readonly records = new Map<number, T>()
  private next = 1
  /** Grows with every change: tells whoever keeps something made of the records when it is stale. */
  version = 0

  constructor(
    private readonly name: string,
    private readonly write: (entry: Entry) => void,
  ) {}

  get size() {
    return this.records.size
  }

  get(id: number) {
    return this.records.get(id)
  }

  all() {
    return [...this.records.values()]
  }

  where(test: (record: T) => boolean) {
    const found: T[] = []
    for (const record of this.records.values()) if (test(record)) found.push(record)
    return found
  }

  find(test: (record: T) => boolean) {
    for (const record of this.records.values()) if (test(record)) return record
    return undefined
  }

  /** Keeps a new record, under the next free id unless it brings one. */
  add(record: Omit<T, 'id'> & { id?: number }) {
    const kept = { ...record, id: record.id ?? this.next } as unknown as T
    this.put(kept)
    return kept
  }

  change(record: T, changes: Partial<Omit<T, 'id'>>) {
    const changed = { ...record, ...changes }
    this.put(changed)
    return changed
  }

  remove(record: T) {
    this.write({ in: this.name, drop: record.id })
    this.records.delete(record.id)
    this.version++
  }

  startAt(id: number) {
    this.next = Math.max(this.next, id)
  }

  restore(entry: Entry) {
    if ('put' in entry) this.keep(entry.put as T)
    else if ('drop' in entry) this.records.delete(entry.drop)
    else this.startAt(entry.next)
  }

  entries(): Entry[] {
    return [{ in: this.name, next: this.next }, ...this.all().map((put) => ({ in: this.name, put }))]
  }

  /** What can't be written has not happened. */
  private put(record: T) {
    this.write({ in: this.name, put: record })
    this.keep(record)
  }

  private keep(record: T) {
    this.records.set(record.id, record)
    this.version++
    this.startAt(record.id + 1)
  }
}
