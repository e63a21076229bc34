import type { RouteRecordRaw } from 'vue-router'

const errorPage = (headline: string, information: string) => ({
  component: () => import('./errors/ErrorPage.vue'),
  props: { headline, information },
})

export const routes: RouteRecordRaw[] = [
  {
    path: '/404',
    name: '404',
    ...errorPage('OOPS!', '请检查您输入的URL是否正确，或单击下面的按钮返回主页.'),
    meta: { title: '404' },
  },
  { path: '/401', name: '401', ...errorPage('没有权限!', '请去管理后台添加菜单权限'), meta: { title: '401' } },
  {
    path: '/myCenter/home',
    name: 'myCenter',
    component: () => import('./personal/ProfilePage.vue'),
    meta: { title: '个人中心', isFull: true },
  },
  {
    path: '/chat/setting',
    name: 'setting',
    component: () => import('./personal/PersonalPage.vue'),
    meta: { title: '设置', addTab: true },
  },
  {
    path: '/chat/personal',
    name: 'personal',
    component: () => import('./personal/PersonalPage.vue'),
    meta: { title: '个人中心' },
  },
]
