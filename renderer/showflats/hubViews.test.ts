/*
 * Runs `hubViews` over a table of roles and organisations, comparing which views are found, in
 * their order, and which comes first.
 */
import { expect, test } from 'vitest'
import { hubViews } from './hubViews'

const designer = { role: 'DESIGNER', orgTypeCode: 'DESIGNER_STORE' } as const
const buyer = { role: 'PROCURE_ADMIN', orgTypeCode: 'PROCURE_STORE' } as const
const supplier = { role: 'SUPPLIER_ADMIN', orgTypeCode: 'SUPPLIER_STORE' } as const

// A row names only the flags that are true. Without districts a designer finds no view at all, yet
// `first` is still 'own'; a buyer who reviews gains 'reviews' but begins with 'market'.
test.each([
  ['a designer', designer, { hasDistricts: true }, 'own market', 'own'],
  ['a cloud assistant', { ...designer, role: 'CLOUD_ASSI' as const }, { hasDistricts: true }, 'own market', 'own'],
  ['a designer without districts', designer, {}, '', 'own'],
  ['a reviewer', { ...designer, role: 'DESIGNER_ADMIN' as const }, { reviews: true }, 'reviews market', 'reviews'],
  ['a buyer', buyer, { hasDistricts: true }, 'market', 'market'],
  ['a buyer who reviews', buyer, { reviews: true, hasDistricts: true }, 'reviews market', 'market'],
  ['a supplier, with or without districts', supplier, {}, 'market', 'market'],
])('what %s finds', (_, role, organisation, views, first) => {
  const found = hubViews(role, { reviews: false, hasDistricts: false, ...organisation })
  expect([found.views.join(' '), found.first]).toEqual([views, first])
})
