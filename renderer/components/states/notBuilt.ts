/** The page of a route whose screen is still to come: `{ path: '/chat/bill', name: 'bill', ...notBuilt('账单') }` */
export const notBuilt = (title: string) => ({ component: () => import('./NotBuiltYet.vue'), props: { title } })
