import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/404', name: '404', ...notBuilt('404') },
  { path: '/401', name: '401', ...notBuilt('401') },
  { path: '/login', name: 'homeLogin', ...notBuilt('登录') },
  { path: '/yun-login', name: 'yunLogin', ...notBuilt('登录') },
  { path: '/register', name: 'register', ...notBuilt('注册') },
  { path: '/myCenter/home', name: 'myCenter', ...notBuilt('个人中心'), meta: { isFull: true } },
  { path: '/chat/setting', name: 'setting', ...notBuilt('设置'), meta: { title: '设置', addTab: true } },
  { path: '/chat/personal', name: 'personal', ...notBuilt('个人中心') },
]
