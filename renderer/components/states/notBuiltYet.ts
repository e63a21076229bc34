import { defineAsyncComponent, h } from 'vue'

/** Doors and routes are opened by the entry page, too: what they offer loads when it is shown. */
const load = () => import('./NotBuiltYet.vue')
const NotBuiltYet = defineAsyncComponent(load)

/**
 * What a subsystem's door offers in place of a component that is still to come, with the props that it will take, its
 * events among them: `notBuiltYet<{ id: number; onAnswer?: (saved: true) => unknown }>('编辑报价')`
 */
export const notBuiltYet =
  <Props extends object>(title: string) =>
  (_props: Props) =>
    h(NotBuiltYet, { title })

/** The page of a route whose screen is still to come: `{ path: '/chat/bill', name: 'bill', ...notBuiltPage('账单') }` */
export const notBuiltPage = (title: string) => ({ component: load, props: { title } })
