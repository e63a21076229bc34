import { defineAsyncComponent } from 'vue'
import type { DeliveryAddress } from '#contract/records/demand'
import type { Project } from '#contract/records/project'
import type { OrderTotals, QuotedGoods, QuotedProduct } from '#contract/records/quote'
import { notBuiltYet } from '@/components/states/notBuiltYet'

/** What an editor answers: nothing when it was closed without a save. */
interface Saving {
  onAnswer?: (saved: true) => unknown
}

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
 * Makes an order link out of quoted goods whose unit price is set, and writes their quantities into them. Answers after
 * an application for one; a link made at once is shown over the open drawer.
 */
export const CreateOrder = notBuiltYet<
  Saving & { selections: QuotedGoods[]; projectDetail: Pick<Project, 'id'>; isService?: boolean }
>('生成下单链接')

/** An order link as its customer sees it. */
export const OrderPreview = notBuiltYet<{
  selections: { quantity?: number; storeProductResponse: QuotedProduct }[]
  totalData: OrderTotals
  addressInfo?: DeliveryAddress
  isService?: boolean
}>('确认订单')

/** The poster of an order link. */
export const ShareOrder = defineAsyncComponent(() => import('./links/posters/ShareOrder.vue'))

/** Shares an inquiry for materials: asks for its terms, unless it has been made already (`shareId`). */
export const ShareDialog = defineAsyncComponent(() => import('./links/posters/ShareDialog.vue'))

/** Adds an address to the user's address book, or changes one. Answers with it. */
export const CreateAddress = defineAsyncComponent(() => import('./addresses/CreateAddress.vue'))
