import { toRaw } from 'vue'

const texts = new WeakMap<object, string>()

/**
 * Tells one row from all others, and knows it again when it is read anew: else all that stands in it would be built anew, and
 * whoever was there with the keyboard would be lost. Where the service gives it no id, it is known by all that it says. Ids
 * count as numbers and as text alike.
 */
export function keyOf(row: unknown): string {
  const record = toRaw(row) as { id?: number | string }
  if (typeof record !== 'object' || record === null) return String(record)
  if (record.id !== undefined && record.id !== null) return String(record.id)
  if (!texts.has(record)) texts.set(record, JSON.stringify(record))
  return texts.get(record)!
}

/**
 * A key for each item of a list. Lines of several rows are known by their place, and so is a row that is there already: pages
 * may overlap, and a key must not occur twice.
 */
export function keysOf(items: unknown[]): string[] {
  const keys = new Set<string>()
  for (const [place, item] of items.entries()) {
    const key = Array.isArray(item) ? '' : keyOf(item)
    keys.add(!key || keys.has(key) ? `${key} ${place}` : key)
  }
  return [...keys]
}
