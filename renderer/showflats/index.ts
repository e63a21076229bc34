import { defineAsyncComponent } from 'vue'

export type { ShowFlatFilter } from './market/flatsOnMarket'

/** Creates, edits and reviews a show flat. Key it by the flat. */
export const ShowFlatEditor = defineAsyncComponent(() => import('./editor/ShowFlatEditor.vue'))

/** Changes what the card of a show flat says. */
export const EditShowFlat = defineAsyncComponent(() => import('./EditShowFlat.vue'))

/** What the user designs, by how far it is, with its own place to begin something new. */
export const OwnShowFlats = defineAsyncComponent(() => import('./own/OwnShowFlats.vue'))

/** Show flats that projects can begin with, and the fields that narrow them. */
export const ShowFlatMarket = defineAsyncComponent(() => import('./market/FlatMarket.vue'))
export const ShowFlatFilters = defineAsyncComponent(() => import('./market/FlatFilters.vue'))

/** What a user has collected, the signed-in one without `uid`. With a project they can be downloaded into it. */
export const CollectedShowFlats = defineAsyncComponent(() => import('./market/CollectedFlats.vue'))
