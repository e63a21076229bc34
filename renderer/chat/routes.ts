/*
 * Maps three chat paths to pages that are imported when first visited; the two pages with a title
 * also ask for a permission.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  {
    path: '/chat/message',
    name: 'messAge',
    component: () => import('./MessagePage.vue'),
    meta: { title: '消息', permission: true },
  },
  {
    path: '/chat/contacts',
    name: 'contactPage',
    component: () => import('./contacts/ContactsPage.vue'),
    meta: { title: '联系人', permission: true },
  },
  { path: '/chat/commonReply', name: 'commonReply', component: () => import('./replies/CommonReplies.vue') },
]
