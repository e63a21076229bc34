import { pick } from '@/core/values/pick'

/** What was typed into a form since its record was read. */
export interface Changes<Fields extends object> {
  /** The fields that are no longer as they were read, with their new values. */
  fields: Partial<Fields>
  /**
   * The record as others have left it by now, with these changes made to it: field by field, and lists of records by
   * their entries.
   */
  onto: <Latest extends object>(latest: Latest) => Latest
}

export function changesOf<Fields extends object>(read: Fields, mine: Fields): Changes<Fields> {
  const names = (Object.keys({ ...read, ...mine }) as (keyof Fields)[]).filter(
    (name) => !isEqual(read[name], mine[name]),
  )
  const onto = <Latest extends object>(latest: Latest) => {
    const theirs = latest as Partial<Fields>
    const changed = names.map((name) => [name, merged(read[name], mine[name], theirs[name])])
    return { ...latest, ...Object.fromEntries(changed) }
  }
  return { fields: pick(mine, names), onto }
}

type Entry = Record<string, unknown>

/** A list of plain values may be a way through a tree, which has no other meaning than as a whole. */
const isListOfRecords = (value: unknown): value is Entry[] =>
  Array.isArray(value) && value.every((entry) => entry && typeof entry === 'object' && !Array.isArray(entry))

const merged = (read: unknown, mine: unknown, latest: unknown) =>
  [read, mine, latest].every(isListOfRecords) ? mergedList(read as Entry[], mine as Entry[], latest as Entry[]) : mine

function mergedList(read: Entry[], mine: Entry[], latest: Entry[]) {
  const sameIn = (list: Entry[], entry: Entry) => list.find((other) => isSame(entry, other))
  const kept = mine.flatMap((entry) => {
    const before = sameIn(read, entry)
    const now = sameIn(latest, entry)
    if (now) return before ? changesOf(before, entry).onto(now) : now
    // Others have taken it away.
    return before ? [] : entry
  })
  return [...kept, ...latest.filter((entry) => !sameIn(read, entry) && !sameIn(mine, entry))]
}

/** Entries have an id once the services have stored them. Files that haven't are known by address and name. */
function isSame(one: Entry, other: Entry) {
  const id = ['id', 'lxuUid'].find((name) => one[name] && other[name])
  if (id) return String(one[id]) === String(other[id])
  return one.url ? one.url === other.url && one.name === other.name : isEqual(one, other)
}

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
