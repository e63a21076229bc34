import type { GoodsCategoryNode } from '#contract/records/category'
import type { ManagedGoods, ModelInfo } from '#contract/records/goods'
import { categoriesOf } from '@/components/categories/categories'
import type { ApiResponse } from '@/core/request'

/** Elements of a text that the services join by commas; none in an empty one. */
export const listOf = (text?: string | null) => (text ?? '').split(',').filter(Boolean)

export function modelOf({ dmInfo }: Pick<ManagedGoods, 'dmInfo'>): Partial<ModelInfo> {
  try {
    return (JSON.parse(dmInfo || '{}') as ModelInfo | null) ?? {}
  } catch {
    return {}
  }
}

/** Length, width and height; nothing for whole schemes and for goods without any. */
export function sizeOf(goods: Pick<ManagedGoods, 'length' | 'width' | 'height' | 'dmInfo'>) {
  const sides = [goods.length, goods.width, goods.height].map((side) => Number(side) || 0)
  return sides.some((side) => side > 0) && modelOf(goods).class !== 'project' ? `${sides.join('X')}mm` : undefined
}

/** Sizes of files come in kilobytes. */
export const megabytes = (kilobytes: number) => (kilobytes / 1024).toFixed(2)

export const categoryOf = ({ categoryPathName }: ManagedGoods) => categoryPathName?.replaceAll(',', '/') || '/'

/** The category that a way leads to. It decides which brands there are. */
export function categoryAt(tree: GoodsCategoryNode[], path: string[]) {
  const category = categoriesOf(tree, path).at(-1)
  return category && { value: String(category.id), label: category.name }
}

export const pricesIn = (category: { price?: string } | undefined) => listOf(category?.price)

/** Saves of goods don't tell by themselves why they never arrived. */
export const withReason = <T>(call: Promise<ApiResponse<T> | undefined>) =>
  call.catch(({ message }: Error): ApiResponse<T> => ({ code: 0, message }))
