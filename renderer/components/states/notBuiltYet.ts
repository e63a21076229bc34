import { h } from 'vue'
import NotBuiltYet from './NotBuiltYet.vue'

/** What a subsystem's door offers in place of a component that is still to come. */
export const notBuiltYet = (title: string) => () => h(NotBuiltYet, { title })
