import type { RouteRecordRaw } from 'vue-router'

/** Every folder lists its own screens. */
const lists = import.meta.glob<RouteRecordRaw[]>('../*/routes.ts', { eager: true, import: 'routes' })
const screens = Object.values(lists).flat()

const below = (...folders: string[]) => screens.filter(({ path }) => folders.some((folder) => path.startsWith(folder)))
const inMainWindow = below('/home/', '/myCenter/', '/smallShop/', '/chat/')
const inChildWindows = below('/win_window/')
const withoutFrame = screens.filter((screen) => !inMainWindow.includes(screen) && !inChildWindows.includes(screen))

export const addresses: RouteRecordRaw[] = [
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
