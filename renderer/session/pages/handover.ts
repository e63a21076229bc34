import { defineStore } from 'pinia'
import type { ChatPartner } from '@/core/bus'
import { storage } from '@/core/storage'

/** What one screen leaves for the next. */
export const useHandover = defineStore('handover', {
  state: () => ({
    /** The inner page that a library screen shows in its place, and what that page is opened with. */
    routePath: storage.text('routePath') || '/goodsIndex',
    routeParams: storage.record('routeParams') ?? {},
    /** The user went back from a goods detail to the page that opened it. */
    isGoback: false,
    /** The last keyword search, and the path to go back to. */
    searchParams: {} as Record<string, unknown> & { path?: string },
    /** The status tab that the project lists share. */
    currentTab: 1 as number | string,
    /** Name of the estate whose rooms are shown. */
    propertyName: '',
    /** The show flat that becomes a new design project, or the material being published. */
    itemInfo: undefined as unknown,
    /** The goods related to the note being edited; a new `selectState` makes their picker forget its ticks. */
    relateGoods: [] as unknown[],
    selectState: undefined as unknown,
    /** The user asked not to be asked again before a reference plan is added. */
    tips: false,
    /** Whom the chat screen shall open a conversation with, once it is connected. */
    chatPartner: undefined as ChatPartner | undefined,
    /** The companion client opened the chat: the project goes there as a card, once. */
    ishuijing: false,
  }),
  actions: {
    setRoutePath(path: string) {
      this.routePath = path
      storage.setText('routePath', path)
    },
    setRouteParams(params: Record<string, unknown>) {
      this.routeParams = params
      storage.setRecord('routeParams', params)
    },
    setIsGoback(wentBack: boolean) {
      this.isGoback = wentBack
    },
    setSearchParams(params: Record<string, unknown>) {
      this.searchParams = params
    },
    setCurrentTab(tab: number | string) {
      this.currentTab = tab
    },
    setPropertyName(name: string) {
      this.propertyName = name
    },
    setitemInfo(item: unknown) {
      this.itemInfo = item
    },
    setRelateGoods(goods: unknown[]) {
      this.relateGoods = goods
    },
    setSelectState(state: unknown) {
      this.selectState = state
    },
    setTips(dontAsk: boolean) {
      this.tips = dontAsk
    },
  },
})
