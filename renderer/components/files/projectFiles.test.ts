/*
 * Pins how a name is read from an address, including a slash within the query and a percent sign
 * that starts no valid escape.
 */
import { expect, test } from 'vitest'
import { nameIn } from './projectFiles'

test.each([
  ['https://files/a/%E5%9B%BE%E7%BA%B8.dwg?sign=1/2', '图纸.dwg'],
  ['https://files/a/100%.pdf', '100%.pdf'],
  ['plain', 'plain'],
])('the file at %s is called %s', (address, name) => expect(nameIn(address)).toBe(name))
