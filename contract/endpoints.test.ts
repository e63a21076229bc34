/*
 * Checks that the manifest's test flag, as number or text, picks the address set, and that derived
 * addresses follow that choice.
 */
import { expect, test } from 'vitest'
import settings from '../settings.json'
import { endpointRecord } from './endpoints'

test.each([
  ['1', 'test'],
  [1, 'test'],
  ['0', 'production'],
  ['2', 'production'],
] as const)('is_test %o chooses the %s set', (is_test, set) => {
  // Differing IM addresses reveal which set was taken, whatever settings.json holds for them.
  const record = endpointRecord(
    {
      ...settings,
      test: { ...settings.test, IM: 'http://test' },
      production: { ...settings.production, IM: 'http://production' },
    },
    { version: '2.4.6', is_test },
  )
  const { production } = record
  expect(production.IM).toBe(`http://${set}`)
  expect(record.development).toBe(production)
  expect(production.recharge_url).toBe(`${production.homeUrl}/api`)
  expect(production.download_exe).toBe(settings.download_exe + (set === 'test' ? 'test/' : ''))
})
