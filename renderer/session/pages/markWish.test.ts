// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { whileAsked } from '@/core/asked'
import { markOpening, markWish } from './markWish'
import { router } from './router'

for (const path of ['/list', '/next']) router.addRoute({ path, component: {} })
/**
 * A promise that stays pending keeps the question open at the moment when `mayOpen` is called.
 */
const never = new Promise(() => {})

// Each mark raises one shared counter: when the table runs in order, the fourth row holds 4 and
// its second `markOpening` makes the latest 5, so the first may no longer open.
test.each([
  ['waits', async () => {}, true],
  ['has answered a question of the same press', () => whileAsked(Promise.resolve()), true],
  ['works in a dialog that came since', async () => void whileAsked(never), false],
  ['has pressed something else', async () => void markOpening(), false],
  ['writes to somebody', async () => void markWish(), false],
  ['has gone to another page', () => router.push('/next'), false],
])('what was asked for opens for whoever %s: %s', async (_, goOn, opens) => {
  await router.push('/list')
  const mayOpen = markOpening()
  await goOn()
  await Promise.resolve()
  expect(mayOpen()).toBe(opens)
})
