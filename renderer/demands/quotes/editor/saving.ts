import { alterPriceOf, leastDiscount, serviceDiscount, tooCheap } from '#contract/quotes'
import type { ProjectPrice, QuotedProduct, QuoteType } from '#contract/records/quote'
import { pick } from '@/core/values/pick'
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
export function saveInProject(
  { id: storeProductId, attrValue: [entry] = [], guideAddPoint, storeProductAlterPrice: known }: QuotedProduct,
  changes: QuoteTerms | Pick<ProjectPrice, 'smallAddPoint'>,
  { projectId, skuId, quoteType }: InProject,
) {
  if (!known) return refused('该商品在此项目中没有价格记录，无法保存')
  if (!entry?.wholesalePrice) return refused('该商品没有批发价，无法保存')
  const price = { ...known, ...changes }
  const alterPrice = alterPriceOf(entry.wholesalePrice, price)
  if (!alterPrice) return refused('小店加点与本地加点之和须小于100%')
  return updateWholesaleProduct({
    ...pick(price, ['id', 'smallAddPoint', 'localAddPoint', 'freightAmount', 'installAmount', 'remark']),
    projectId,
    storeProductId,
    skuId,
    buyType: quoteType,
    alterPrice,
    guideAddPoint,
  })
}

export function saveService(product: QuotedProduct, terms: QuoteTerms, serviceType?: number) {
  if (serviceDiscount(terms.price, terms.otPrice) < leastDiscount(serviceType)) return refused(tooCheap)
  return inquiryProductUpdate(withTerms(product, terms))
}

export const saveQuote = (product: QuotedProduct, terms: QuoteTerms) => inquiryProductUpdate(withTerms(product, terms))
