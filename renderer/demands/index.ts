import { defineAsyncComponent } from 'vue'
import type { orderGoods as OrderGoods } from './links/orderGoods'

/** A demand in a drawer, without leaving the screen. */
export const DemandDrawer = defineAsyncComponent(() => import('./details/DemandDrawer.vue'))

/** The quotes for a material, from suppliers of the platform. */
export const PriceRecord = defineAsyncComponent(() => import('./quotes/records/PriceRecord.vue'))

/** The same from suppliers nearby. */
export const LocalPriceRecord = defineAsyncComponent(() => import('./quotes/records/LocalPriceRecord.vue'))

/** A material that a project needs: a new one without `productId`. */
export const EditMaterial = defineAsyncComponent(() => import('./materials/EditMaterial.vue'))

/** Corrects a quote. Wholesale goods and services name the SKU and the project that they are sold in. */
export const EditPrice = defineAsyncComponent(() => import('./quotes/editor/EditPrice.vue'))

/**
 * Makes an order link out of the ticked ones of a project's quoted goods, if they fit into one.
 * Answers after an application for a link; one that is made at once is shown over the open drawer.
 */
export const orderGoods: typeof OrderGoods = async (...ordered) =>
  (await import('./links/orderGoods')).orderGoods(...ordered)

/** An order link as its customer sees it. */
export const OrderPreview = defineAsyncComponent(() => import('./links/order/OrderPreview.vue'))

/** The poster of an order link. */
export const ShareOrder = defineAsyncComponent(() => import('./links/posters/ShareOrder.vue'))

/** Shares an inquiry for materials: asks for its terms, unless it has been made already (`shareId`). */
export const ShareDialog = defineAsyncComponent(() => import('./links/posters/ShareDialog.vue'))

/** Adds an address to the user's address book, or changes one. Answers with it. */
export const CreateAddress = defineAsyncComponent(() => import('./addresses/CreateAddress.vue'))
