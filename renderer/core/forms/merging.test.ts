/*
 * Checks how changes made in a form are laid onto a record that others have changed since it was
 * read. `changesOf` compares what was read with what was typed, and `onto` applies the difference
 * to the latest record. The tables give the fields that differ from a common record and the fields
 * expected afterwards. Separate tests cover entries that get their id later and saves whose answer
 * was lost.
 */
import { expect, test } from 'vitest'
import { changesOf } from './merging'

const record = { name: '老宅', area: 90, way: [330000, 330100], files: ['a', 'b', 'c'].map(stored) }
/**
 * The id comes from the first letter alone, so names in these tables need different first letters
 * to be different entries.
 */
function stored(name: string) {
  return { id: name.charCodeAt(0), name, url: `/${name}`, note: '' }
}
/**
 * An entry without an id, as a form holds it before it is stored. It can be matched just by its
 * address and name.
 */
const added = (name: string) => ({ name, url: `/${name}`, note: '' })
const [a, b, c] = record.files as [Stored, Stored, Stored]
type Stored = ReturnType<typeof stored>
type File = Partial<Stored>
/**
 * Nineteen digits are more than a number holds exactly: the ids ending in 1 and 2 would become the
 * same number, so they have to be compared as text.
 */
const longId = (last: number) => `174566125734577357${last}`

// In the case where both took a file away, `c` was read but is gone from the latest list, so it is
// dropped. `a` was read but is missing from mine, so it isn't put back. The entry "theirs" was
// never read, so it goes to the end.
test.each<[string, mine: object, latest: object, saved: object]>([
  ['both changed something', { name: '新家' }, { area: 120 }, { name: '新家', area: 120 }],
  ['both changed the same', { name: '新家' }, { name: '他家' }, { name: '新家' }],
  ['a way through a tree', { way: [330000, 330200] }, { way: [310000, 310100] }, { way: [330000, 330200] }],
  [
    'both took a file away and added one',
    { files: [b, c, added('mine')] },
    { files: [a, b, stored('theirs')] },
    { files: [b, added('mine'), stored('theirs')] },
  ],
  ['only others changed the list', { files: record.files }, { files: [c] }, { files: [c] }],
  [
    'one put the list in order, the other added to it',
    { files: [c, a, b] },
    { files: [a, b, c, stored('d')] },
    {
      files: [c, a, b, stored('d')],
    },
  ],
  [
    'both changed one entry',
    { files: [{ ...a, name: 'A' }, b, c] },
    { files: [{ ...a, note: '看' }, b, c] },
    {
      files: [{ ...a, name: 'A', note: '看' }, b, c],
    },
  ],
  [
    'an added file was stored meanwhile',
    { files: [...record.files, added('d')] },
    { files: [b, stored('d')] },
    {
      files: [b, stored('d')],
    },
  ],
])('what others changed meanwhile stays, and so does what was typed: %s', (_, mine, latest, saved) => {
  // `more` is a field the form doesn't know: it has to come through untouched from the latest
  // record.
  const changes = changesOf<Omit<typeof record, 'files'> & { files: File[] }>(record, { ...record, ...mine })
  expect(changes.onto({ ...record, ...latest, more: 1 })).toEqual({ ...record, ...saved, more: 1 })
})

test('what was added and has got its id since is the same entry', () => {
  // With an id the row looks as the services return it, with a number as area and a key of its
  // own. Without one it is as typed, with "12" as text and an empty note. Both have to count as
  // the same content.
  const room = (name: string, id?: number) =>
    id ? { id, projectId: 7, key: `${id}`, name, area: 12 } : { key: 'new', name, area: '12', note: '' }
  const merged = (read: object[], mine: object[], latest: object[]) =>
    changesOf({ rooms: read }, { rooms: mine }).onto({ rooms: latest }).rooms
  // The answer to the save was lost, and it is saved again; or the form stayed open, and it is taken away.
  expect(merged([], [room('书房'), room('书房')], [room('书房', 1)])).toEqual([room('书房', 1), room('书房')])
  // Here the stored row is matched with the one that was read without an id. Otherwise it would
  // look like an addition by others and come back.
  expect(merged([room('书房')], [], [room('书房', 1), room('客厅', 2)])).toEqual([room('客厅', 2)])
  // One that was added beside a stored one of the same name isn't that one.
  const [stored, copy] = [room('书房', 1), room('书房')]
  // The copy stands first, so it would take the stored entry if looks were compared before all
  // ids.
  expect(merged([stored], [copy, stored], [stored])).toEqual([copy, stored])
})

// An empty `mine` means that the former value was typed again. With area 90 read, 9 sent and 9
// found, the save has arrived: 9 becomes the value before, and 90 counts as a change. With 120
// found it hasn't arrived, so 90 counts as unchanged and 120 stays.
test.each<[string, sent: object, mine: object, latest: object, saved: object]>([
  ['a value', { area: 9 }, {}, { area: 9, name: '他家' }, { name: '他家' }],
  ['a number as text', { area: '9' }, {}, { area: 9 }, {}],
  ['a price as text', { area: 12.5 }, {}, { area: '12.50' }, {}],
  ['a code that is a number but for its zero', { area: '090' }, { area: '090' }, {}, { area: '090' }],
  [
    'an id next to the former one',
    { way: [longId(1)] },
    { way: [longId(1)] },
    { way: [longId(2)] },
    { way: [longId(1)] },
  ],
  ['nothing', { area: '' }, {}, { area: null }, {}],
  ['a value that has not arrived', { area: 9 }, {}, { area: 120 }, { area: 120 }],
  ['a file', { files: [a, b, added('d')] }, {}, { files: [a, b, c, stored('d')] }, { files: [a, b, c] }],
  [
    'a file whose name is not stored',
    { files: [a, b, { name: '客厅.png', url: '/d' }] },
    { files: [a, b, { name: '客厅.png', url: '/d' }] },
    { files: [a, b, { name: '图3', url: '/d' }] },
    { files: [a, b, { name: '图3', url: '/d' }] },
  ],
  ['an order that has not arrived', { files: [b, a] }, { files: [b, a] }, { files: [a, b, c] }, { files: [b, a, c] }],
  [
    'a line',
    { name: '老宅\n不含' },
    { name: '老宅\n不含家电' },
    { name: '甲\n老宅\n不含' },
    { name: '甲\n老宅\n不含家电' },
  ],
])(
  'what was sent without an answer is corrected beside what others have changed: %s',
  (_, sent, mine, latest, saved) => {
    // Just `a` and `b` were read here, so `c` in a latest list is an addition by others.
    const before = { ...record, files: [a, b] as File[] }
    const changes = changesOf(before, { ...before, ...mine }, { texts: ['name'], unheard: [{ ...before, ...sent }] })
    expect(changes.onto({ ...before, ...latest })).toEqual({ ...before, ...saved })
  },
)

test('a service that takes single fields gets those that were changed', () => {
  // A field that was emptied is a change as well and must not be left out.
  expect(changesOf(record, { ...record, name: '' }).fields).toEqual({ name: '' })
})
