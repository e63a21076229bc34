/*
 * Checks how a form's changes are laid over a record that others have changed since it was read.
 * The rows go through plain fields, lists that count as a whole and lists of records merged by
 * entry; a last test looks at the changed fields alone.
 */
import { expect, test } from 'vitest'
import { changesOf } from './changes'

const record = { name: '老宅', area: 90, way: [330000, 330100], files: ['a', 'b', 'c'].map(stored) }
function stored(name: string) {
  return { id: name.charCodeAt(0), name, url: `/${name}`, note: '' }
}
/**
 * Without an id, such a file is matched by address and name, which is how it finds its stored
 * self.
 */
const added = (name: string) => ({ name, url: `/${name}`, note: '' })
const [a, b, c] = record.files as [Stored, Stored, Stored]
type Stored = ReturnType<typeof stored>
type File = Partial<Stored>

// Each row names only what differs from `record`. Where both took a file away, c is dropped
// because the latest list lacks it, a is not brought back because it was read before, and "theirs"
// is appended because neither side knew it.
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
  const changes = changesOf<Omit<typeof record, 'files'> & { files: File[] }>(record, { ...record, ...mine })
  // The form knows nothing of `more`, yet it has to come through untouched.
  expect(changes.onto({ ...record, ...latest, more: 1 })).toEqual({ ...record, ...saved, more: 1 })
})

test('a service that takes single fields gets those that were changed', () => {
  expect(changesOf(record, { ...record, name: '' }).fields).toEqual({ name: '' })
})
