import type { GoodsCategoryNode } from '#contract/records/category'
import type { ManagedGoods } from '#contract/records/goods'
import { categoriesOf } from '@/components/categories/categories'
import { formatSize } from '@/core/values/format'
import { listOf } from '@/core/values/lists'
import { modelOf as modelIn } from '@/session/draggedGoods'

/** How the services take several goods at once. */
export const idsOf = (goods: Pick<ManagedGoods, 'id'>[]) => goods.map(({ id }) => id).join()

export const modelOf = ({ dmInfo }: Pick<ManagedGoods, 'dmInfo'>) => modelIn(dmInfo)

/** Nothing for whole schemes and for goods without any. */
export const sizeOf = (goods: Pick<ManagedGoods, 'length' | 'width' | 'height' | 'dmInfo'>) =>
  modelOf(goods).class === 'project' ? undefined : formatSize(goods)

/** Sizes of files come in kilobytes. */
export const megabytes = (kilobytes: number) => (kilobytes / 1024).toFixed(2)

export const categoryOf = ({ categoryPathName }: ManagedGoods) => categoryPathName?.replaceAll(',', '/') || '/'

/** The category that a way leads to. It decides which brands there are. */
export function categoryAt(tree: GoodsCategoryNode[], path: string[]) {
  const category = categoriesOf(tree, path).at(-1)
  return category && { value: String(category.id), label: category.name }
}

export const pricesIn = (category?: Pick<GoodsCategoryNode, 'price'>) => listOf(String(category?.price ?? ''))
