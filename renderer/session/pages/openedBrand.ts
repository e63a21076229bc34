import { shallowRef, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import type { Brand } from '#contract/records/organisation'

/**
 * The brand that a kept page shows in place of its list. It stands in the address: whoever goes back to that finds it
 * again, and whoever opens the page without it finds the list.
 */
export function useOpenedBrand() {
  const route = useRoute()
  const router = useRouter()
  const { path } = route
  const opened = shallowRef<Brand>()
  watch(
    () => (route.path === path ? route.query : undefined),
    (query) => {
      if (!query) return
      const { brandId: id = '', brandName = '', brandLogo } = query as Record<string, string>
      opened.value = id || brandName ? { id, brandName, brandLogo } : undefined
    },
    { immediate: true },
  )
  return {
    opened,
    open: ({ id: brandId, brandName, brandLogo }: Brand) => router.push({ query: { brandId, brandName, brandLogo } }),
    close: () => router.replace({ query: {} }),
  }
}
