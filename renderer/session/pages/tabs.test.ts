/*
 * These tests open tabs through the store and check the names, order and active index that result.
 * Each addition goes through the matching of names and items, which either renews a tab in place
 * or appends one, numbered if its name is taken. A fresh Pinia before each test keeps tabs from
 * leaking into the next.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { type Tab, useTabs } from './tabs'

const goods = (name: string, skuId: number): Tab => ({
  name,
  path: 'goodsDetail',
  type: 'library',
  parentPath: '/chat/library',
  query: { routePath: '/goodsDetail', routeParams: { skuId } },
})
const settings = (id?: string): Tab => ({ name: '设置', path: '/chat/setting', query: id ? { id } : {} })
const open = (...tabs: Tab[]) => {
  const store = useTabs()
  tabs.forEach(store.addTab)
  return store
}
const names = () => useTabs().tabs.map(({ name }) => name)

beforeEach(() => setActivePinia(createPinia()))

test('an open item is shown again in its tab, another one of the same name gets a number', () => {
  const store = open(goods('沙发', 1), goods('沙发', 2), goods('沙发', 3), goods('沙发', 2))
  expect(names()).toEqual(['沙发', '沙发(1)', '沙发(2)'])
  expect([store.activeTab, store.activeTabIndex]).toEqual(['沙发(1)', 1])
})

test('a route opened twice keeps one tab, with the latest query', () => {
  // The first tab has no id, which matches whatever comes under its name, so the second call
  // renews it.
  const [tab, ...more] = open(settings(), settings('5')).tabs
  expect(more).toEqual([])
  expect(tab?.query).toEqual({ id: '5' })
})

test('an item that is opened from another screen is shown there', () => {
  const { tabs } = open(goods('沙发', 1), { ...goods('沙发', 1), parentPath: '/chat/excellent' } as Tab)
  expect(tabs).toMatchObject([{ name: '沙发', parentPath: '/chat/excellent' }])
})

test('a name stays free of doubles when the tabs were dragged', () => {
  const store = open(goods('布艺沙发', 9), goods('沙发', 1), goods('沙发', 2))
  // Names are matched by inclusion: `布艺沙发` contains `沙发`, so even the first `沙发` gets a number.
  expect(names()).toEqual(['布艺沙发', '沙发(1)', '沙发(2)'])
  // Reversed, the last similar tab has no number, so counting restarts at 1 and passes the taken 1
  // and 2 to reach 3.
  store.swapTabs(store.tabs.toReversed())
  store.addTab(goods('沙发', 3))
  expect(new Set(names()).size).toBe(4)
})

test('the ninth tab drops the leftmost one', () => {
  const store = open(...Array.from({ length: 9 }, (_, at) => goods(`素材${at}号`, at + 1)))
  expect(names()).toEqual(['1', '2', '3', '4', '5', '6', '7', '8'].map((at) => `素材${at}号`))
  expect(store.activeTabIndex).toBe(7)
})

test('a screen finds its own tab while the top menu lights the work area', () => {
  const store = open(goods('甲', 1), goods('乙', 2))
  // No tab is called `work`, so the index still follows `乙`, which the reversal moves to 0.
  store.setActiveTab('work')
  store.swapTabs(store.tabs.toReversed())
  expect(store.activeTabIndex).toBe(0)
  store.deleteTab(store.activeTabIndex)
  expect(names()).toEqual(['甲'])
})
