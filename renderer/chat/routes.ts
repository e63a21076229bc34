import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/components/states/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/chat/message', name: 'messAge', ...notBuilt('消息'), meta: { title: '消息', permission: true } },
  { path: '/chat/contacts', name: 'contactPage', ...notBuilt('联系人'), meta: { title: '联系人', permission: true } },
  { path: '/chat/commonReply', name: 'commonReply', ...notBuilt('常用回复') },
]
