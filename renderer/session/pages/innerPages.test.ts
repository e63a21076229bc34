// @vitest-environment jsdom
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, shallowRef, watch } from 'vue'
import { RouterView } from 'vue-router'
import { openInner, useInnerPage } from './innerPages'
import { router } from './router'
import { useTabs } from './tabs'

/** What the pages were asked to show, in order. */
let shown: string[]
/** As it was read last. */
const record = shallowRef({ name: '篇' })
/**
 * `record` is read inside the title getter, so replacing it makes `nameTab` work out the title
 * again.
 */
const page = (kind: 'noteDetail' | 'followDetail') =>
  defineComponent(() => {
    const { params, nameTab, leave } = useInnerPage(kind)
    nameTab(() => params.value.id && `第${params.value.id}${record.value.name}`)
    watch(params, ({ id }) => shown.push(`${kind} ${id}`), { immediate: true })
    return () => h('button', { onClick: () => leave('/slow') })
  })
router.addRoute({ path: '/', component: { render: () => 'home' } })
/**
 * The route's component loads only when a test calls this, which holds the push to `/slow` open.
 */
let arrive: (page: object) => void
router.addRoute({ path: '/slow', component: () => new Promise((done) => (arrive = done)) })
router.addRoute({ path: '/chat/noteDetail', component: page('noteDetail') })
router.addRoute({ path: '/chat/followDetail', component: page('followDetail') })

let workbench: ReturnType<typeof mount>
beforeEach(async () => {
  vi.useFakeTimers()
  localStorage.clear()
  const pinia = createPinia()
  setActivePinia(pinia)
  shown = []
  await router.push('/')
  workbench = mount({ render: () => h(RouterView) }, { global: { plugins: [pinia, router] } })
})
afterEach(() => {
  workbench.unmount()
  vi.useRealTimers()
})

test('a page hears what is meant for it, and of quick changes the last', async () => {
  await openInner('noteDetail', { id: 1 })
  await flushPromises()
  // 2 is heard at once; 3 and '4' fall within the same 500 ms, after which only the address then
  // current is read.
  for (const id of [2, 3, '4']) await openInner('noteDetail', { id })
  await vi.advanceTimersByTimeAsync(500)
  // The path now differs from the first page's `parentPath`, so that page ignores id 9.
  await openInner('followDetail', { id: 9 })
  await vi.advanceTimersByTimeAsync(500)
  expect(shown).toEqual(['noteDetail 1', 'noteDetail 2', 'noteDetail 4', 'followDetail 9'])
})

test('what was handed over holds for its own address: going back shows what stands there', async () => {
  await openInner('noteDetail', { id: 1 })
  await flushPromises()
  await openInner('noteDetail', { id: 2 })
  await vi.advanceTimersByTimeAsync(500)
  // The hand-over still holds id 2, whose address no longer matches, so `shownParams` reads id 1
  // from the query.
  router.back()
  await vi.advanceTimersByTimeAsync(500)
  expect(shown).toEqual(['noteDetail 1', 'noteDetail 2', 'noteDetail 1'])
})

test('an item has one tab, by number or text, which closes when its work is done', async () => {
  const tabs = useTabs()
  await openInner('noteDetail', { id: 1 })
  await flushPromises()
  // `queryOf` and `asTexts` turn 1 and '1' into the same text, which gives one address and one
  // tab.
  await openInner('noteDetail', { id: '1' })
  await vi.advanceTimersByTimeAsync(500)
  expect(tabs.tabs.map(({ name, query }) => [name, query])).toEqual([
    ['第1篇', { routePath: '/noteDetail', routeParams: { id: '1' } }],
  ])
  // `leave` deletes the tab first, then waits for the push, so the old page is still mounted
  // meanwhile.
  await workbench.find('button').trigger('click')
  await flushPromises()
  // What was saved is read anew while the next page is on its way.
  record.value = { ...record.value }
  // The new record gives the same title, 第1篇, so the watcher in `nameTab` stays quiet and the
  // closed tab doesn't come back.
  await flushPromises()
  arrive({ render: () => 'list' })
  await flushPromises()
  expect([tabs.tabs, workbench.text()]).toEqual([[], 'list'])
})

test('a page that was opened by its address alone takes its parameters from there', async () => {
  // With no parameters handed over, the address built from them lacks `?id=7`, so the query
  // counts.
  await router.push('/chat/noteDetail?id=7')
  await flushPromises()
  expect(shown).toEqual(['noteDetail 7'])
})
