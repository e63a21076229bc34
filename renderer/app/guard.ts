import type { RouteLocationNormalized, RouteLocationRaw } from 'vue-router'
import { askDesktop } from '@/core/desktop/desktop'
import { windowKind } from '@/core/desktop/windowKind'
import { mayLeave } from '@/session/pages/leaving'
import { router } from '@/session/pages/router'
import { isSignedIn, mustSignIn } from '@/session/signIn/signOut'
import { useTabs } from '@/session/pages/tabs'
import { useWorkMenu } from '@/session/workMenu'

/** Leads elsewhere. An address that was typed or gone back to stands in the history already: going back must not end there. */
const instead = (to: RouteLocationNormalized, route: Exclude<RouteLocationRaw, string>) => ({
  ...route,
  replace: router.options.history.location === to.fullPath,
})

const openToAll = ['/login', '/register', '/yun-login', '/chat/loading']
// A rented computer's window knows who began it. Elsewhere only a foreign link leads there.
if (windowKind === 'stream') openToAll.push('/HMYGamePC')

/** The sign-in form comes without all other screens' addresses: the first of them brings them along. */
async function addScreens(to: RouteLocationNormalized) {
  const mayOpen = isSignedIn() || openToAll.includes(to.path)
  if (to.matched.length || !mayOpen || router.hasRoute('index')) return true
  const { addresses } = await import('./addresses')
  addresses.forEach((route) => router.addRoute(route))
  return instead(to, { path: to.path, query: to.query, hash: to.hash })
}

/** Who may enter an address, and where everybody else goes. */
async function admit(to: RouteLocationNormalized, from: RouteLocationNormalized) {
  // A page that takes up something else still leads back to where the user came from.
  const stays = to.path === from.path && from.meta.previousRoute
  to.meta.previousRoute = stays || { name: from.name?.toString(), path: from.path }
  if (openToAll.includes(to.path)) return true
  if (!isSignedIn()) {
    // A cloud PC signs in by itself.
    if (await askDesktop('is-yun-login')) return instead(to, { name: 'homeLogin' })
    await mustSignIn('您还没有登录，请先登录')
    return false
  }
  if (!to.matched.length) {
    console.warn('404，没有菜单路由', to.path)
    return instead(to, { name: '404' })
  }
  if (!to.meta.permission) return true
  const { flatMenuRoutes, mayOpen } = useWorkMenu()
  if (!flatMenuRoutes.length) return instead(to, { name: 'loading', query: { path: to.path } })
  if (mayOpen(to.path)) return true
  console.warn('401，没有菜单路由权限', to.path)
  return instead(to, { name: '401' })
}

/** The top menu follows the address. */
function light({ path, query, meta }: RouteLocationNormalized) {
  const { addTab, setActiveTab } = useTabs()
  if (meta.addTab && meta.title) addTab({ name: meta.title, path, query })
  else setActiveTab(meta.permission ? 'work' : (meta.title ?? ''))
}

export function installGuard() {
  router.beforeEach(addScreens)
  router.beforeEach(admit)
  // Last of all: nobody is asked about a page that they can't leave for another reason.
  router.beforeResolve((to, from) => to.path === from.path || mayLeave())
  router.afterEach((to, _, failure) => {
    if (!failure) light(to)
  })
}
