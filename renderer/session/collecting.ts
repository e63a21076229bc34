import { act } from '@/core/forms/act'
import type { Id } from '@/core/operation'
import { collectionAdd, collectionDelete, goodsCollectionList, isCollection } from '@/services/buyerMallApi'
import { userProductAndNode } from '@/services/collectionApi'
import { collectCancel, nodeAdd, productAdd } from '@/services/dataHomeApi'

const kinds = {
  /** Known by their SKU. */
  goods: {
    add: (id: Id) => collectionAdd('GOODS', id),
    remove: (id: Id) => collectionDelete('GOODS', id),
    list: goodsCollectionList,
  },
  note: { add: (id: Id) => nodeAdd({ id, type: 'collect' }), remove: collectCancel, list: userProductAndNode },
  product: { add: (id: Id) => productAdd({ id, type: 'collect' }), remove: collectCancel, list: userProductAndNode },
}

/** When the user last collected something, or gave it up. */
const changed = new Map<string, number>()

/**
 * Gives a function that collects something, or gives it up when it was collected. It tells whether the thing is collected
 * now, and nothing when the service left it as it was.
 */
export function useCollect(kind: keyof typeof kinds, { added = '收藏成功', removed = '取消收藏成功' } = {}) {
  const { add, remove, list } = kinds[kind]
  return async (id: Id, collected = false) => {
    const answer = await act(() => (collected ? remove(id) : add(id)), {
      done: collected ? removed : added,
      stale: [list],
    })
    changed.set(String(id), performance.now())
    return answer && !collected
  }
}

/** Whether the user has collected a goods item; nothing when that can't be told, or when they have changed it meanwhile. */
export async function isCollected(skuId: Id) {
  const asked = performance.now()
  const answer = await isCollection('GOODS', skuId).catch(() => undefined)
  if ((changed.get(String(skuId)) ?? 0) >= asked) return undefined
  return answer && Boolean(answer.success && answer.result)
}
