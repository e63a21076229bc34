import { computed, proxyRefs, shallowRef, watch } from 'vue'
import type { GoodsCategoryNode } from '#contract/records/category'
import { platform } from '@/core/platform'
import { useHandover } from '@/session/pages/handover'

/** Which of its top categories a library page shows: its place among them, -1 when everything is searched. */
export function useCategoryChoice(categories: () => GoodsCategoryNode[]) {
  const status = shallowRef(0)
  const category = shallowRef<GoodsCategoryNode>()
  const handover = useHandover()

  watch(
    categories,
    (list) => {
      if (status.value >= list.length) status.value = 0
      category.value = list[status.value]
    },
    { immediate: true },
  )

  function choose(index: number) {
    const chosen = categories()[index]
    status.value = index
    // Chosen once more, a category begins anew.
    category.value = chosen && { ...chosen }
    if (handover.routePath !== '/goodsIndex') handover.setRoutePath('/goodsIndex')
  }

  return proxyRefs({
    status,
    category,
    isMat: computed(() => category.value?.name === '材质'),
    /** Whole schemes, which no project can take up. */
    isShowcase: computed(() => platform().showcaseCategories.includes(category.value?.id ?? '')),
    choose,
  })
}
