import type { FindQuotation, QuoteProduct } from '#contract/records/sourcing'
import { addressesIn } from '@/core/values/lists'
import { specIn } from './quoteFields'

/** A quote as the factory's list shows it. */
export function submittedQuote(quotation: FindQuotation) {
  const { productDetail: product = {} as Partial<QuoteProduct>, quantity, requirementNo } = quotation
  const { storeProductExtend: extend = {}, attrValue: [first = {}] = [] } = product
  const cost = first.cost ?? product.cost ?? '0.00'
  const freight = extend.freightAmount ?? '0.00'
  const installFee = extend.installAmount ?? '0.00'
  const each = [cost, freight, installFee].reduce<number>((sum, amount) => sum + (parseFloat(String(amount)) || 0), 0)
  const pictures = addressesIn(product.sliderImage)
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
    totalIncome: (each * (quantity || 1)).toFixed(2),
    demandNo: requirementNo,
  }
}
