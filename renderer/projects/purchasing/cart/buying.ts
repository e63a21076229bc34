import type { QuotedGoods, QuoteType } from '#contract/records/quote'

/** What the shop asks the cart for. Goods that were taken out: null shows them, too. */
export interface CartQuestion {
  quoteTypeList: QuoteType[]
  deleteFlag: boolean | null
  keywords: string
}

/** Taken out of the cart, or no longer sold. */
export const isGone = ({ deleteFlag, storeProductResponse }: QuotedGoods) =>
  deleteFlag || storeProductResponse.isShow !== 1
