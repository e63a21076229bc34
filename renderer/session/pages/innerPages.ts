import { type ShallowRef, shallowRef, watch } from 'vue'
import { onBeforeRouteUpdate, type RouteLocationRaw } from 'vue-router'
import { bus } from '@/core/bus'
import { throttle } from '@/core/timing/timing'
import { useHandover } from './handover'
import { leaveFreely, mayLeave } from './leaving'
import { openWith, router } from './router'
import { type InnerPage, useTabs } from './tabs'

type Id = number | string

/**
 * Pages that others open with an item to show, and what each is opened with. The address names the item, so that its
 * tab, going back and a reload all lead to the same one. Pages stay where they are while the item changes.
 */
export interface InnerPages {
  goodsDetail: {
    skuId: Id
    goodsId: Id
    categoryId?: Id
    /** For display only: what is paid is the service's price. */
    price?: Id
    /** The page that "返回" leads to, and whether there is such a button. */
    from?: string
    showBack?: boolean
    es_libraryType?: string
    esQuery?: Record<string, unknown>
    projectId?: Id
  }
  /** The public library, which shows the goods in its place. */
  library: { skuId: Id; goodsId: Id }
  masterCollection: { goodsId: Id; skuId: Id; projectId: Id }
  noteDetail: { id: Id; prevPage?: string }
  followDetail: { id: Id }
  tempRoomDetail: { id: Id; detailIndex: Id; hideShowIndex?: Id; smallType?: boolean }
  createTempRoom: {
    houseTypeId: Id
    /** An estate whose details the page reads, or one that the opener describes. */
    houseId?: Id
    house_Id?: Id
    houseName?: string
    cityCodeName?: string
    houseTypeName?: string
    smallType?: boolean
  }
  houseDetail: { id: Id; smallType?: boolean }
  goodDetail: { id: Id; skuId?: Id; buyType?: Id; prevPage?: string; isSmallShop?: boolean }
  buyMaterial: { preOrderSn: string }
  servicesMarketDetail: { id: Id }
  personalPurchased: { success: true; projectId: Id }
  myPersonalOrder: { showBack: true }
  /** Back to one of the shop's tabs: its goods, or its library with the list of show flats of this status. */
  smallShop: { toGoods?: true; small_Type?: true; activeIndex?: number }
}
type InnerKind = keyof InnerPages

/** Numbers are heard as text, as they come from an address. Whoever opened the page, an item has one id. */
export type Heard<Params> = { [Name in keyof Params]: Exclude<Params[Name], number> }

const addressOf = (kind: string) => (kind === 'smallShop' ? '/smallShop/index' : `/chat/${kind}`)
const routePathOf = (kind: string) => (kind === 'library' ? '/goodsDetail' : `/${kind}`)

const asTexts = (params: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, typeof value === 'number' ? `${value}` : value]),
  )

/** What an address can carry; records go by hand-over only. */
const queryOf = (params: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(params).flatMap(([name, value]) =>
      ['string', 'number', 'boolean'].includes(typeof value) ? [[name, String(value)]] : [],
    ),
  )

/** What stands in the address, with the records that were handed over for this very address. */
function shownParams() {
  const { routeParams } = useHandover()
  const { query, fullPath } = router.currentRoute.value
  const isForHere = router.resolve({ query: queryOf(routeParams) }).fullPath === fullPath
  return asTexts(isForHere ? routeParams : query)
}

/** Opens an inner page at the address of the page that shows it. */
export const openAt = (path: string, { routePath, routeParams }: InnerPage) =>
  openWith({ path, query: queryOf(routeParams) }, () => {
    const { setRoutePath, setRouteParams } = useHandover()
    setRoutePath(routePath)
    setRouteParams(routeParams)
  })

/** Opens a page that is named by a text, such as the link of a banner. */
export const openNamedPage = (name: string, routeParams: Record<string, unknown>) =>
  openAt(addressOf(name), { routePath: routePathOf(name), routeParams })

export const openInner = <Kind extends InnerKind>(kind: Kind, params: InnerPages[Kind]) => openNamedPage(kind, params)

/** For the page itself: what it shall show, now and whenever it is opened anew. */
export function useInnerPage<Kind extends InnerKind>(kind: Kind) {
  type Params = Partial<Heard<InnerPages[Kind]>>
  const handover = useHandover()
  const tabs = useTabs()
  const parentPath = router.currentRoute.value.path
  const routePath = routePathOf(kind)

  const params: ShallowRef<Params> = shallowRef(shownParams() as Params)
  const hear = throttle(() => {
    if (router.currentRoute.value.path === parentPath) params.value = shownParams() as Params
  }, 500)
  watch(() => [handover.routeParams, router.currentRoute.value], hear)
  // Another item takes the place of this one, and dialogs belong to the former.
  onBeforeRouteUpdate(async () => {
    if (!(await mayLeave())) return false
    bus.emit('itemLeft')
    return true
  })

  let ownTab: string | undefined

  /** Gives the page its tab in the top menu, as soon as the title of what it shows is known. */
  function nameTab(title: () => string | undefined) {
    const open = () => {
      const name = title()
      if (!name) return
      tabs.addTab({ name, path: kind, type: 'library', parentPath, query: { routePath, routeParams: params.value } })
      ownTab = tabs.activeTab
    }
    // Afterwards, when the queries have taken up new parameters: the title is never that of the former item.
    // Not `params` itself: beside others, a shallow ref counts as changed at every answer, and closed tabs would come back.
    watch([() => params.value, title], open, { immediate: true, flush: 'post' })
  }

  /** The work here is done: closes the page's tab and goes on. */
  async function leave(next: RouteLocationRaw) {
    const index = tabs.tabs.findIndex(({ name }) => name === ownTab)
    if (index >= 0) tabs.deleteTab(index)
    await leaveFreely(() => router.push(next))
  }

  return { params, nameTab, leave }
}
