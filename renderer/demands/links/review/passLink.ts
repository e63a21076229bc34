import { logisticsOf, unitPrice } from '#contract/quotes'
import type { SharedGoods, ShareRecord } from '#contract/records/share'
import { payload } from '@/core/response'
import { updateShareStatus } from '@/services/localDemandApi'
import { getShareRecord } from '@/services/projectApi'

/** What decides on the sum that a customer would pay. */
const termsOf = ({ quantity, quoteTypeStatus: quoteType, storeProductResponse: product }: SharedGoods) =>
  [
    quantity,
    unitPrice({ quoteType, storeProductResponse: product }),
    logisticsOf(product, 'freightAmount'),
    logisticsOf(product, 'installAmount'),
  ].join()

/** Lets customers order through a link, as its reviewer has seen it: whoever quoted may have changed it meanwhile. */
export async function passLink({ id, businessRelResponseList: shown = [] }: ShareRecord) {
  const { businessRelResponseList: goods = [] } = await payload(getShareRecord(id))
  const changed = goods.filter((one, index) => !shown[index] || termsOf(one) !== termsOf(shown[index]))
  if (!changed.length) return updateShareStatus(id)
  const names = changed.map(({ storeProductResponse }) => `“${storeProductResponse.storeName ?? '商品'}”`).join('、')
  return { code: 198, message: `${names}的价格、费用或数量已变更，请核对后重新审核` }
}
