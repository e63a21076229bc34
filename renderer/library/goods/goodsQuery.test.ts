/*
 * Checks the search that goodsQuery builds from a user's filters and a page's fixed fields. Each
 * case names only the fields it is about.
 */
import { expect, test } from 'vitest'
import { goodsQuery } from './goodsQuery'

const nothing = { keyword: '', path: [], tags: [], classes: [] }
/**
 * The tag without a name still counts by its id, giving '3,7', but leaves no stray comma in
 * tagNames.
 */
const tags = [
  { id: 3, name: '奶油风' },
  { id: 7, name: '' },
]

test.each([
  ['nothing chosen', nothing, {}, { categoryId: '', isPay: '', releaseTime: '', sort: 'releaseTime' }],
  ['categories', { ...nothing, path: ['1', '12'] }, {}, { categoryId: '1,12' }],
  ['free goods', { ...nothing, isPay: false }, {}, { isPay: false }],
  ['tags', { ...nothing, tags }, {}, { tagIds: '3,7', tagNames: '奶油风' }],
  ['a keyword, which the page can sort no more', { ...nothing, keyword: '沙发' }, { sort: 'price' }, { sort: '' }],
  ['fields of the page', nothing, { order: 'asc', publicLibrary: 1 }, { order: 'asc', publicLibrary: 1 }],
  ['classes of a brand', { ...nothing, classes: [4, 5] }, { brandNames: '云栖' }, { brandTagIdS: '4,5' }],
])('a search for %s', (_, question, fixed, asked) => {
  expect(goodsQuery(question, fixed)).toMatchObject(asked)
})

// An empty brandNames counts as no brand, so the key must be absent, not merely empty.
test('only searches in a brand name its classes', () => {
  expect(goodsQuery(nothing, { brandNames: '' })).not.toHaveProperty('brandTagIdS')
})
