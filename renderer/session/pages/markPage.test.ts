// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { useHandover } from './handover'
import { markPage } from './markPage'
import { router } from './router'

// The shared router is created with no routes, so the paths used below have to be registered
// before the first push.
for (const path of ['/list', '/next']) router.addRoute({ path, component: {} })

test.each([
  ['stays', async () => {}, true],
  ['goes to another page', () => router.push('/next'), false],
  ['opens something on the same page', () => router.push('/list?projectId=2'), false],
  ['has the page show another item', async () => useHandover().setRouteParams({ id: 2 }), false],
])('whoever %s is there still: %s', async (_, leave, here) => {
  setActivePinia(createPinia())
  // The push must finish before the mark is taken, since `markPage` compares the route object
  // itself: `/list?projectId=2` keeps the path but yields a new object.
  await router.push('/list')
  const isHere = markPage()
  await leave()
  expect(isHere()).toBe(here)
})
