import { defineAsyncComponent, h } from 'vue'

/** Doors are opened by the entry page, too: what they offer loads when it is shown. */
const NotBuiltYet = defineAsyncComponent(() => import('./NotBuiltYet.vue'))

/** What a subsystem's door offers in place of a component that is still to come, with the props that it will take. */
export const notBuiltYet =
  <Props extends object>(title: string) =>
  (_props: Props) =>
    h(NotBuiltYet, { title })
