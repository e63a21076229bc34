/*
 * Checks menu access by role and organisation type, against the entries that the subjects' menu.ts
 * files really contribute.
 */
import { expect, test } from 'vitest'
import { allowedPaths } from './menus'

test('screens stand in the menus of those whom they concern', () => {
  const reach = (role: string, path: string, orgType?: Parameters<typeof allowedPaths>[1]) =>
    allowedPaths(role, orgType).has(path)
  // Withdrawals hold everybody's bank accounts.
  expect(
    ['DESIGNER', 'SUPPLIER_ADMIN', 'SYSTEM_ADMIN'].filter((role) => reach(role, '/chat/personalWithdraw')),
  ).toEqual(['SYSTEM_ADMIN'])
  expect(reach('SMALL_ADMIN', '/smallShop/smallHome')).toBe(true)
  expect(reach('PROCURE_ADMIN', '/chat/propertyOperate', 'PROPERTYCOMPANY')).toBe(true)
  // Same role and path as above: only the organisation type differs, so this pins the orgs
  // condition of an entry.
  expect(reach('PROCURE_ADMIN', '/chat/propertyOperate', 'PROCURE_STORE')).toBe(false)
  // Only factories are asked for a price.
  expect(reach('SUPPLIER_ADMIN', '/chat/procurementDemand')).toBe(true)
  expect(reach('PROCURE_ADMIN', '/chat/procurementDemand')).toBe(false)
  expect(allowedPaths('VISITOR').size).toBe(0)
})
