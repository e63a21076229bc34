import { defineAsyncComponent } from 'vue'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** The search bar of the libraries. It tells what to search for; `searchAll` means everywhere, whatever is chosen. */
export const LXUsearch = defineAsyncComponent(() => import('./search/LXUsearch.vue'))

/** Finds goods that look like the picture at hand. */
export const PictureSearch = notBuiltYet<{ isMat?: boolean; materialIsMat?: boolean }>('以图搜图')
