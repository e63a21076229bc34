import { defineStore } from 'pinia'
import { computed, ref } from 'vue'
import type { LocationQueryRaw } from 'vue-router'

/** A page that a host screen shows in its place, and what that page is opened with. */
export interface InnerPage {
  routePath: string
  routeParams: Record<string, unknown>
}

/** An open page of the top menu: a route of its own, or an inner page of a library screen. */
export type Tab = { name: string; path: string } & (
  { type?: undefined; query: LocationQueryRaw } | { type: 'library'; parentPath: string; query: InnerPage }
)

type OpenTab = Tab & { lastIndex?: number }

const most = 8

type Item = { id?: unknown; routeParams?: { skuId?: unknown; id?: unknown } }

function showsSameItem(open: Tab, next: Tab) {
  const a: Item = open.query
  const b: Item = next.query
  if (a.routeParams?.skuId) return a.routeParams.skuId === b.routeParams?.skuId
  if (a.routeParams?.id) return a.routeParams.id === b.routeParams?.id
  return !a.id || a.id === b.id
}

/** The tabs after opening one more, and the name that it got. */
function withTab(tabs: OpenTab[], tab: Tab): { tabs: OpenTab[]; name: string } {
  const alike = tabs.filter((open) => open.name.includes(tab.name))
  const same = alike.find((open) => showsSameItem(open, tab))
  if (same) {
    // It may have been opened from another screen this time, which shows it in its place.
    const renewed: OpenTab = { ...tab, name: same.name, lastIndex: same.lastIndex }
    return { tabs: tabs.map((open) => (open === same ? renewed : open)), name: same.name }
  }
  const next: OpenTab = { ...tab }
  if (alike.length) {
    const taken = new Set(tabs.map(({ name }) => name))
    let lastIndex = (alike.at(-1)?.lastIndex ?? 0) + 1
    while (taken.has(`${tab.name}(${lastIndex})`)) lastIndex++
    Object.assign(next, { name: `${tab.name}(${lastIndex})`, lastIndex })
  }
  return { tabs: [...tabs.slice(tabs.length >= most ? 1 : 0), next], name: next.name }
}

export const useTabs = defineStore('tabs', () => {
  const tabs = ref<OpenTab[]>([])
  /** What the top menu lights: a tab's name, or the switch "home", "work" or "small_shop". */
  const activeTab = ref('')
  /** Name of the tab that was opened or clicked last: a screen finds its own tab by it, wherever that was dragged. */
  const lastTab = ref('')
  const activeTabIndex = computed(() => tabs.value.findIndex(({ name }) => name === lastTab.value))

  function setActiveTab(name: string) {
    activeTab.value = name
    if (tabs.value.some((tab) => tab.name === name)) lastTab.value = name
  }

  function addTab(tab: Tab) {
    const next = withTab(tabs.value, tab)
    tabs.value = next.tabs
    setActiveTab(next.name)
  }

  const deleteTab = (index: number) => void (tabs.value = tabs.value.filter((_, at) => at !== index))
  const swapTabs = (dragged: OpenTab[]) => void (tabs.value = dragged)
  const resetTabs = () => swapTabs([])

  return { tabs, activeTab, activeTabIndex, setActiveTab, addTab, deleteTab, swapTabs, resetTabs }
})
