import type { RouteRecordRaw } from 'vue-router'
import { routes as account } from '@/account/routes'
import { routes as admin } from '@/admin/routes'
import { routes as chat } from '@/chat/routes'
import { routes as cloud } from '@/cloud/routes'
import { routes as community } from '@/community/routes'
import { routes as demands } from '@/demands/routes'
import { routes as estates } from '@/estates/routes'
import { routes as finance } from '@/finance/routes'
import { routes as home } from '@/home/routes'
import { routes as library } from '@/library/routes'
import { routes as mall } from '@/mall/routes'
import { routes as procurement } from '@/procurement/routes'
import { routes as projects } from '@/projects/routes'
import { routes as showflats } from '@/showflats/routes'

const own: RouteRecordRaw[] = [
  {
    path: '/chat/loading',
    name: 'loading',
    component: () => import('./menus/MenuLoading.vue'),
    meta: { title: 'loading', permission: true, isFull: true },
  },
]

const subsystems = [account, admin, chat, cloud, community, demands, estates, finance, home, library, mall, procurement]
const screens = [own, ...subsystems, projects, showflats].flat()

const below = (...folders: string[]) => screens.filter(({ path }) => folders.some((folder) => path.startsWith(folder)))
const inMainWindow = below('/home/', '/myCenter/', '/smallShop/', '/chat/')
const inChildWindows = below('/win_window/')
const withoutFrame = screens.filter((screen) => !inMainWindow.includes(screen) && !inChildWindows.includes(screen))

export const routes: RouteRecordRaw[] = [
  ...withoutFrame,
  {
    path: '/',
    name: 'index',
    redirect: '/home/home',
    component: () => import('./layouts/MainLayout.vue'),
    children: inMainWindow,
  },
  { path: '/home', redirect: '/home/home' },
  { path: '/myCenter', redirect: '/myCenter/home' },
  { path: '/smallShop', redirect: '/smallShop/index' },
  {
    path: '/win_window',
    redirect: '/win_window/library',
    component: () => import('./layouts/ChildLayout.vue'),
    children: inChildWindows,
  },
]
