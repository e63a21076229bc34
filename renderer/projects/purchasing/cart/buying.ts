import type { QuoteType } from '#contract/records/quote'

export { isGone } from '#contract/quotes'

/** What the shop asks the cart for. Goods that were taken out: null shows them, too. */
export interface CartQuestion {
  quoteTypeList: QuoteType[]
  deleteFlag: boolean | null
  keywords: string
}
