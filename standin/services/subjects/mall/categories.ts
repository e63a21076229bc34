/*
 * Builds the category tree from a table of id, name and names below, and serves that one array,
 * made when the module loads, to whoever asks for the path.
 */
import type { ProductCategory } from '#contract/records/category'
import { get } from '../../http/routes'

/** Categories of the mall's products. Screens know the last three by their numbers. */
const categories: [id: number, name: string, below: string[]][] = [
  [1101, '家具', ['沙发', '床', '餐桌椅', '柜类', '茶几']],
  [1201, '灯具', ['吊灯', '吸顶灯', '落地灯', '台灯']],
  [1301, '软装', ['窗帘', '地毯', '饰品', '床品']],
  [1401, '建材', ['地板', '瓷砖', '涂料', '门窗']],
  [1437, '设计服务', ['全案设计']],
  [1467, '施工服务', ['全包施工']],
  [1536, '绘境服务', ['场景制作']],
]

/**
 * A lower id is the upper one times 100 plus its place from one: 吊灯, first under 1201, becomes
 * 120101. Reordering names in the table therefore moves their ids.
 */
export const productCategories: ProductCategory[] = categories.map(([id, name, below]) => ({
  id,
  name,
  child: below.map((name, index) => ({ id: id * 100 + index + 1, name })),
}))

export default function mallCategories() {
  return [get('/api/front/category', () => productCategories)]
}
