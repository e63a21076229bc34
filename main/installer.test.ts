/*
 * Pins the installer's address for each kind of ending, with 5 passed as the time so that the
 * result doesn't depend on the clock.
 */
import { expect, test } from 'vitest'
import { installerAddress } from './installer'

test.each([
  ['win32', 'x64', '.exe'],
  ['linux', 'arm64', '_win64'],
  ['linux', 'ia32', '_win32'],
  ['darwin', 'arm64', '_mac.dmg'],
] as const)('the installer for %s on %s ends in %s', (platform, arch, ending) => {
  const address = installerAddress('http://files/', '2.4.6', { platform, arch }, 5)
  expect(address).toBe(`http://files/筑映_2.4.6${ending}?5`)
})
