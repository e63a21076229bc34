import { expect, test } from 'vitest'
import { offersFor, type Standing } from './offers'

const model: Standing = {
  smallShop: false,
  own: false,
  owned: false,
  bought: false,
  price: 99,
  model: true,
  scheme: false,
}
const scheme: Standing = { ...model, scheme: true }
const bought = { owned: true, bought: true }

test.each<[string, Standing, string]>([
  ['a paid model', model, 'project payFirst buy download'],
  ['a bought model', { ...model, ...bought }, 'project download'],
  ['a free model', { ...model, price: 0 }, 'project download'],
  ['a model of the own company', { ...model, own: true }, 'project download'],
  ['a picture without a model', { ...model, model: false }, 'payFirst buy'],
  ['a free picture', { ...model, model: false, price: 0 }, 'project'],
  ['a paid scheme', scheme, 'payFirst buy preview'],
  ['a scheme that a colleague bought', { ...scheme, owned: true }, 'project preview'],
  ['a bought scheme', { ...scheme, ...bought }, 'project create refer preview'],
  ['a free scheme', { ...scheme, price: 0 }, 'project create refer preview'],
  ['a scheme without a price', { ...scheme, price: undefined }, 'project create refer preview'],
  ['a paid scheme in a small shop', { ...scheme, smallShop: true }, 'project payFirst create refer preview'],
])('%s can be used as it may', (_, standing, offered) => {
  const names = Object.entries(offersFor(standing)).flatMap(([name, isOffered]) => (isOffered ? [name] : []))
  expect(names.join(' ')).toBe(offered)
})
