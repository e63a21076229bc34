import { toRaw } from 'vue'

const numbers = new WeakMap<object, string>()
let last = 0

/** Tells one row from all others, also where the service gives it no id. Ids count as numbers and as text alike. */
export function keyOf(row: unknown): string {
  const record = toRaw(row) as { id?: number | string }
  if (typeof record !== 'object' || record === null) return String(record)
  if (record.id !== undefined && record.id !== null) return String(record.id)
  if (!numbers.has(record)) numbers.set(record, `row ${++last}`)
  return numbers.get(record)!
}
