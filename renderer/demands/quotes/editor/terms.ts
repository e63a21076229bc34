import { isWholesale } from '#contract/quotes'
import type { QuotedProduct, QuoteType } from '#contract/records/quote'
import type { Typed } from '../typed'

/** What can be typed into the editor of a quote. */
export interface QuoteTerms {
  price: Typed
  suggestPrice: Typed
  otPrice: Typed
  unitName?: string
  freightAmount: Typed
  installAmount: Typed
  customType?: number
  supplyDay: Typed
  settleStage?: string
  installExplain?: string
  remark?: string
}

export const blankTerms: QuoteTerms = {
  price: undefined,
  suggestPrice: undefined,
  otPrice: undefined,
  freightAmount: undefined,
  installAmount: undefined,
  supplyDay: undefined,
}

/** Wholesale goods have terms of their own within each project. */
export function termsOf(product: QuotedProduct, type: QuoteType): QuoteTerms {
  const entry = product.attrValue?.[0]
  const logistics = isWholesale(type) ? product.storeProductAlterPrice : product.storeProductExtend
  const price = isWholesale(type) ? product.storeProductAlterPrice?.alterPrice : entry?.price
  const { freightAmount, installAmount, supplyDay, installExplain, remark } = logistics ?? {}
  const { customType, settleStage } = product.storeProductExtend ?? {}
  return {
    price,
    suggestPrice: entry?.suggestPrice,
    otPrice: entry?.otPrice,
    unitName: product.unitName,
    freightAmount,
    installAmount,
    customType,
    supplyDay,
    settleStage,
    installExplain,
    remark,
  }
}

/** The whole record with these terms, as the services take it. */
export function withTerms(product: QuotedProduct, terms: QuoteTerms) {
  const { price, suggestPrice, otPrice, unitName, ...logistics } = terms
  return {
    ...product,
    unitName,
    attr: product.attr?.slice(0, 1),
    attrValue: [{ ...product.attrValue?.[0], price, suggestPrice, otPrice }],
    storeProductExtend: { ...product.storeProductExtend, ...logistics },
  }
}
