/*
 * Fetches the product that inquiries are about under one fixed key, so callers share the answer,
 * while each call gets its own ref for the chosen specification.
 */
import { useQuery } from '@tanstack/vue-query'
import { ref } from 'vue'
import { askAgainWhenShown } from '@/core/askAgainWhenShown'
import { queryClient } from '@/core/queryClient'
import { payload } from '@/core/request'
import { inquiryProductInfo } from '@/services/procureApi'
import { readSetting } from '@/session/useDictionary'

const missing = '请先配置默认服务商品'

/** The service that all inquiries are about, and which of its specifications the user has chosen last. */
export function useOfferedService() {
  const product = useQuery(
    {
      queryKey: ['offered service'],
      queryFn: async () => {
        const id = await readSetting('HX_SERVICE_PERMISSIONS', 'HJ_SERVICE_PRODUCT_ID', missing)
        // Without an id the answer is null, because a query function must not resolve to
        // undefined.
        return id ? payload(inquiryProductInfo(id)) : null
      },
    },
    queryClient,
  )
  return { product: askAgainWhenShown(product), specification: ref<number>(), missing }
}

export type OfferedService = ReturnType<typeof useOfferedService>
