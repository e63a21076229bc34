import type { Entry } from './journal'

export interface Stored {
  readonly id: number
}

/** Records of one kind by their id. They are never changed in place: `change` puts a new record there. */
export class Collection<T extends Stored> {
  /** A removed record leaves its place empty: taken back, it stands there again. */
  private records = new Map<number, T | undefined>()
  private next = 1
  /** Grows with every change: tells whoever keeps something made of the records when it is stale. */
  version = 0

  /** Records that nobody has changed since they were laid in, and how to make them, until somebody looks. */
  private stocked = new Map<number, T>()
  private makeStock?: () => readonly T[]

  constructor(
    private readonly name: string,
    private readonly write: (entry: Entry, undo: () => void) => void,
  ) {}

  /**
   * Lays in records that are the same at every start, and too many to be written down: only what becomes of them is.
   * They are made when somebody first looks at the collection.
   */
  stock(make: () => readonly T[]) {
    this.makeStock = make
  }

  get size() {
    return this.all().length
  }

  get(id: number) {
    return this.laid().get(id)
  }

  all() {
    return this.where(() => true)
  }

  where(test: (record: T) => boolean) {
    const found: T[] = []
    for (const record of this.laid().values()) if (record && test(record)) found.push(record)
    return found
  }

  find(test: (record: T) => boolean) {
    for (const record of this.laid().values()) if (record && test(record)) return record
    return undefined
  }

  /** Keeps a new record, under the next free id unless it brings one. */
  add(record: Omit<T, 'id'> & { id?: number }) {
    this.laid()
    const kept = { ...record, id: record.id ?? this.next } as unknown as T
    this.put(kept)
    return kept
  }

  change(record: T, changes: Partial<Omit<T, 'id'>>) {
    const changed = { ...record, ...changes }
    this.put(changed)
    return changed
  }

  remove({ id }: T) {
    const before = this.records.get(id)
    this.write({ in: this.name, drop: id }, () => {
      this.records.set(id, before)
      this.version++
    })
    this.drop(id)
  }

  startAt(id: number) {
    this.next = Math.max(this.next, id)
  }

  restore(entry: Entry) {
    if ('put' in entry) this.keep(entry.put as T)
    else if ('drop' in entry) this.drop(entry.drop)
    else this.startAt(entry.next)
  }

  /** What has to be written down. */
  entries(): Entry[] {
    const mayBeStock = (id: number) => this.makeStock !== undefined || this.stocked.has(id)
    const changed = [...this.records].flatMap(([id, record]): Entry[] => {
      if (!record) return mayBeStock(id) ? [{ in: this.name, drop: id }] : []
      return this.stocked.get(id) === record ? [] : [{ in: this.name, put: record }]
    })
    return [{ in: this.name, next: this.next }, ...changed]
  }

  private laid() {
    if (!this.makeStock) return this.records
    const own = this.records
    this.stocked = new Map(this.makeStock().map((record) => [record.id, record]))
    this.makeStock = undefined
    // Stock stands before what was added later.
    this.records = new Map(this.stocked)
    for (const [id, record] of own) this.records.set(id, record)
    for (const id of this.stocked.keys()) this.startAt(id + 1)
    return this.records
  }

  /** What can't be written has not happened. */
  private put(record: T) {
    const before = this.records.get(record.id)
    this.write({ in: this.name, put: record }, () => {
      this.records.set(record.id, before)
      this.version++
    })
    this.keep(record)
  }

  private keep(record: T) {
    this.records.set(record.id, record)
    this.version++
    this.startAt(record.id + 1)
  }

  private drop(id: number) {
    this.records.set(id, undefined)
    this.version++
  }
}
