import type { QuotedProduct } from '#contract/records/quote'

/**
 * The one price of a service, or of a supplier nearby: what customers pay. Who has corrected it may have left the suggested
 * one as it was.
 */
export const ownPrice = ({ attrValue: [entry] = [] }: QuotedProduct) => entry?.price ?? entry?.suggestPrice
