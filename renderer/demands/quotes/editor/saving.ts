import { alterPriceOf, leastDiscount, serviceDiscount, tooCheap } from '#contract/quotes'
import type { QuotedProduct, QuoteType } from '#contract/records/quote'
import { inquiryProductUpdate, updateWholesaleProduct } from '@/services/demandApi'
import { type QuoteTerms, withTerms } from './terms'

/** Told like a refusal of the services, and nothing is sent. */
const refused = async (message: string) => ({ code: 198, message })

interface InProject {
  projectId?: number
  skuId?: number
  quoteType: QuoteType
}

/** Wholesale goods keep their own price: what changes is the project's. */
export function saveInProject(product: QuotedProduct, terms: QuoteTerms, { projectId, skuId, quoteType }: InProject) {
  const price = product.storeProductAlterPrice
  if (!price) return refused('该商品在此项目中没有价格记录，无法保存')
  const wholesalePrice = product.attrValue[0]?.wholesalePrice
  if (!wholesalePrice) return refused('该商品没有批发价，无法保存')
  const alterPrice = alterPriceOf(wholesalePrice, price)
  if (!alterPrice) return refused('小店加点与本地加点之和须小于100%')
  const { freightAmount, installAmount, remark } = terms
  return updateWholesaleProduct({
    projectId,
    id: price.id,
    storeProductId: product.id,
    skuId,
    buyType: quoteType,
    alterPrice,
    smallAddPoint: price.smallAddPoint,
    localAddPoint: price.localAddPoint,
    guideAddPoint: product.guideAddPoint,
    freightAmount,
    installAmount,
    remark,
  })
}

export function saveService(product: QuotedProduct, terms: QuoteTerms, serviceType?: number) {
  if (serviceDiscount(terms.price, terms.otPrice) < leastDiscount(serviceType)) return refused(tooCheap)
  return inquiryProductUpdate(withTerms(product, terms))
}

export const saveQuote = (product: QuotedProduct, terms: QuoteTerms) => inquiryProductUpdate(withTerms(product, terms))
