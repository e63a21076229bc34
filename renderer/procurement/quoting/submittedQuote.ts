/*
 * Flattens a quote into what a row of the factory's list shows. The first row of attrValue is
 * asked for the cost before the product is, and a quotation without a product still gets a title
 * and brand from its own names.
 */
import type { FindQuotation, QuoteProduct } from '#contract/records/sourcing'
import { addressesIn } from '@/core/values/lists'
import { totalOf } from '../quoteFigures'
import { specIn } from './quoteFields'

/** A quote as the factory's list shows it. */
export function submittedQuote(quotation: FindQuotation) {
  const { productDetail: product = {} as Partial<QuoteProduct>, quantity, requirementNo } = quotation
  const { storeProductExtend: extend = {}, attrValue: [first = {}] = [] } = product
  const cost = first.cost ?? product.cost ?? '0.00'
  const freight = extend.freightAmount ?? '0.00'
  const installFee = extend.installAmount ?? '0.00'
  const pictures = addressesIn(product.sliderImage)
  // A missing or zero quantity counts as 1 in the total, though the row itself shows '' or 0.
  return {
    title: product.storeName || quotation.storeProductName,
    brand: product.supplierBrandName || quotation.supplierName,
    images: pictures.length || !product.image ? pictures : [product.image],
    spec: specIn(first.attrValue) ?? first.suk ?? '',
    cost,
    freight,
    installFee,
    unit: product.unitName || '件',
    quantity: quantity ?? '',
    totalIncome: totalOf([cost, freight, installFee], quantity || 1),
    demandNo: requirementNo,
  }
}
