import { expect, test } from 'vitest'
import type { Role } from '#contract/records/account'
import { offeredTo, seenBy } from './libraries'

const outside = 'NOT_BUSS_DISTRICT'
test.each([
  ['DESIGNER', 'SUPPLIER_STORE', 'HZ', '12345', '02314'],
  ['DESIGNER', 'SUPPLIER_STORE', outside, '1234', '0231'],
  ['CLOUD_ASSI', 'DESIGNER_STORE', 'HZ', '1245', '0214'],
  ['DESIGNER', 'DESIGNER_STORE', outside, '124', '021'],
  ['INDIVIDUAL_MEMBER', 'SUPPLIER_STORE', 'HZ', '14', '01'],
  ['SHIZHUANG_GUWEN', 'SMALL_STORE', 'HZ', '124', '01'],
  ['SHIZHUANG_GUWEN', 'DESIGNER_STORE', 'HZ', '12345', '01'],
  ['SUPPLIER_ADMIN', 'SUPPLIER_STORE', outside, '12345', '01'],
])('a %s of a %s in %s publishes to %s and sees %s', (role, orgTypeCode, districtTypeCode, values, codes) => {
  const person = { role, orgTypeCode, districtTypeCode } as Role
  expect(offeredTo(person)?.map(({ value }) => value)).toEqual(values.split(''))
  expect(seenBy(person).map(({ code }) => code)).toEqual(codes.split(''))
})

test('a role that does not tell its organisation is offered nothing', () => {
  expect(offeredTo({ role: 'DESIGNER', districtTypeCode: 'HZ' } as Role)).toBeUndefined()
})
