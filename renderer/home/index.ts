import { defineAsyncComponent } from 'vue'

/** The search bar of the libraries. It tells what to search for; `searchAll` means everywhere, whatever is chosen. */
export const LXUsearch = defineAsyncComponent(() => import('./search/LXUsearch.vue'))

/** Finds goods that look like the picture at hand. */
export const PictureSearch = defineAsyncComponent(() => import('./picture/SearchDrawing.vue'))
