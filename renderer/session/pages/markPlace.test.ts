// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { markPlace } from './markPlace'
import { router } from './router'

for (const path of ['/list', '/next']) router.addRoute({ path, component: {} })

const button = () => document.body.appendChild(document.createElement('button'))

// The last three rows pair two signals: a removed row alone or a new focus alone leaves the mark
// standing, and only both together end it.
test.each([
  ['stays', async () => {}, true],
  ['goes to another page', () => router.push('/next'), false],
  ['opens something on the same page', () => router.push('/list?projectId=2'), false],
  ['scrolls the row away', async (row: HTMLElement) => row.remove(), true],
  ['presses something beside it', async () => button().focus(), true],
  ['chooses another section of the page', async (row: HTMLElement) => (button().focus(), row.remove()), false],
])('whoever %s is there still: %s', async (_, leave, here) => {
  await router.push('/list')
  const row = button()
  // Focus has to land before `markPlace` runs: it reads the active element then, and a later
  // `focusin` would count as having turned to something else.
  row.focus()
  const isHere = markPlace()
  await leave(row)
  expect(isHere()).toBe(here)
})
