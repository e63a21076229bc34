import { pick } from '@/core/values/pick'
import { mergedText } from './mergedText'

/** What was typed into a form since its record was read. */
export interface Changes<Fields extends object> {
  /** The fields that are no longer as they were read, with their new values. */
  fields: Partial<Fields>
  /**
   * The record as others have left it by now, with these changes made to it: field by field, lists of records by their
   * entries, and texts by their lines.
   */
  onto: <Latest extends object>(latest: Latest) => Latest
}

/**
 * `texts` names the fields that hold running text. What was sent without an answer is `unheard`: the record may hold it by
 * now, also where the user has typed the former value again.
 */
export function changesOf<Fields extends object>(
  read: Fields,
  mine: Fields,
  { texts = [], unheard = [] }: { texts?: (keyof Fields)[]; unheard?: Partial<Fields>[] } = {},
): Changes<Fields> {
  const names = (Object.keys({ ...read, ...mine }) as (keyof Fields)[]).filter((name) =>
    [mine, ...unheard].some((sent) => !isEqual(read[name], sent[name])),
  )
  const onto = <Latest extends object>(latest: Latest) => {
    const theirs = latest as Partial<Fields>
    const changed = names.map((name) => {
      const merge = texts.includes(name) ? mergedText : merged
      let before: Partial<Fields>[keyof Fields] = read[name]
      // A save without an answer has arrived if laying it on once more changes nothing. Then that is what was there before.
      for (const sent of unheard)
        if (holdsSame(merge(before, sent[name], theirs[name]), theirs[name])) before = sent[name]
      return [name, merge(before, mine[name], theirs[name])]
    })
    return { ...latest, ...Object.fromEntries(changed) }
  }
  return { fields: pick(mine, names), onto }
}

type Entry = Record<string, unknown>

/** A list of plain values may be a way through a tree, which has no other meaning than as a whole. */
const isListOfRecords = (value: unknown): value is Entry[] =>
  Array.isArray(value) && value.every((entry) => entry && typeof entry === 'object' && !Array.isArray(entry))

function merged(read: unknown, mine: unknown, latest: unknown) {
  // Also a list that was left alone since it was sent: all its entries may be there, and their new order may not.
  if ([read, mine, latest].every(isListOfRecords))
    return mergedList(read as Entry[], mine as Entry[], latest as Entry[])
  return isEqual(read, mine) ? latest : mine
}

function mergedList(read: Entry[], mine: Entry[], latest: Entry[]) {
  const before = pairs(mine, read)
  const now = pairs(mine, latest)
  const known = pairs(latest, read)
  const kept = mine.flatMap((entry) => {
    const [was, is] = [before.get(entry), now.get(entry)]
    if (is) return was ? changesOf(was, entry).onto(is) : is
    // Others have taken it away.
    return was ? [] : entry
  })
  const shown = new Set(now.values())
  return [...kept, ...latest.filter((entry) => !known.has(entry) && !shown.has(entry))]
}

/** Finds each entry in another list, where it may have changed or got its id meanwhile. None stands for two. */
function pairs(entries: Entry[], others: Entry[]) {
  const found = new Map<Entry, Entry>()
  const left = new Set(others)
  // What only looks like a stored entry must not take its place.
  for (const isSame of [hasSameId, looksSame, hasSameAddress]) {
    for (const entry of entries) {
      const other = found.has(entry) ? undefined : [...left].find((candidate) => isSame(entry, candidate))
      if (other && left.delete(other)) found.set(entry, other)
    }
  }
  return found
}

/** Entries have an id once the services have stored them. */
const idNames = ['id', 'lxuUid']
const commonId = (one: Entry, other: Entry) => idNames.find((name) => one[name] && other[name])

function hasSameId(one: Entry, other: Entry) {
  const id = commonId(one, other)
  return id !== undefined && String(one[id]) === String(other[id])
}

/** Files are known by address and name, if they have one; of other entries, the services may have added to what was sent. */
function looksSame(one: Entry, other: Entry) {
  if (commonId(one, other)) return false
  const sent = idNames.some((name) => one[name]) ? other : one
  if (one.url) return one.url === other.url && (!one.name || !other.name || one.name === other.name)
  // A row of a form has a `key` of its own, which the services don't know.
  const names = Object.keys(sent).filter((name) => ![...idNames, 'key'].includes(name))
  return names.every((name) => holdsSame(one[name], other[name]))
}

/** Some services keep no names of files: a form names them by their places, which change. */
const hasSameAddress = (one: Entry, other: Entry) => Boolean(one.url) && one.url === other.url && !commonId(one, other)

const isEqual = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** Services write numbers as text, and nothing in several ways. Others put entries in another order. */
const holdsSame = (one: unknown, other: unknown) => written(one) === written(other)
const written = (value: unknown) => (isListOfRecords(value) ? value.map(plain).sort().join() : plain(value))
/** "12.00" is 12, but "012" is another text, and so is a neighbour's id of more digits than a number holds. */
const isNumber = (part: unknown) => typeof part === 'string' && /^-?(?:0|[1-9]\d{0,14})(?:\.\d+)?$/.test(part)
const isEmpty = (part: unknown) => part === '' || part === null
const plain = (value: unknown) =>
  JSON.stringify(value, (_, part: unknown) => (isNumber(part) ? Number(part) : isEmpty(part) ? undefined : part))
