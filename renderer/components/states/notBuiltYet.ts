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

/** The same for a function that a door offers. */
export const notBuiltAction =
  <Args extends unknown[]>(title: string) =>
  async (..._args: Args) => {
    const { openDialog } = await import('../dialogs/openDialog')
    await openDialog(notBuiltYet(title))
  }

/** The page of a route whose screen is still to come: `{ path: '/chat/bill', name: 'bill', ...notBuiltPage('账单') }` */
export const notBuiltPage = (title: string) => ({ component: load, props: { title } })
