import type { CategoryTagGroup, GoodsCategoryNode } from '#contract/records/category'
import { colours } from '../../pictures/tones'
import { catalogue } from './seedCatalogue'

/** A category of the last level with what it holds. */
export interface Shelf {
  /** Ids from the top category down, and their names. */
  path: string[]
  names: string[]
  prices: number[]
  drawing: string
  size: number[]
  /** What the real thing costs. */
  cost: number
  room: string
  nouns: string[]
  made: string[]
}

export interface Category extends GoodsCategoryNode {
  children: Category[]
}
export const categories: Category[] = []
export const shelves: Shelf[] = []

/** Ids below a top category are its own with two digits for each level in place of its last four. */
for (const line of catalogue.trim().split('\n')) {
  const level = line.search(/\S/)
  const [name = '', ...facts] = line.trim().split(' ')
  const above = level ? categories.at(-1) : undefined
  const parent = level === 2 ? above?.children.at(-1) : above
  const place = String((parent?.children.length ?? 0) + 11)
  if (!above || !parent) {
    categories.push({ id: facts[0] ?? '', name, price: facts[1], children: [] })
    continue
  }
  const id = level === 1 ? `${above.id.slice(0, -4)}${place}00` : `${parent.id.slice(0, -2)}${place}`
  parent.children.push({ id, name, children: [] })
  const [drawing = '', size = '', cost, room = '', nouns = '', made = ''] = facts
  if (level === 2)
    shelves.push({
      path: [above.id, parent.id, id],
      names: [above.name, parent.name, name],
      prices: String(above.price ?? '')
        .split(',')
        .map(Number),
      drawing,
      size: size.split('x').map(Number),
      cost: Number(cost),
      room,
      nouns: nouns.split(','),
      made: made.split(','),
    })
}

const names = new Map<string, string>()
const remember = ({ id, name, children }: Category) => {
  names.set(id, name)
  children.forEach(remember)
}
categories.forEach(remember)

export const categoryNames = (path: readonly string[]) => path.map((id) => names.get(id) ?? '')

export const styles = ['现代简约', '奶油风', '新中式', '侘寂风', '轻法式', '原木风', '意式极简', '中古风'] as const
export const rooms = [...new Set(shelves.map(({ room }) => room))]

const group = (id: number, name: string, values: readonly string[], multiChooseType: 0 | 1) =>
  ({
    id,
    name,
    multiChooseType,
    subTagList: values.map((value, index) => ({ id: id * 100 + index, name: value })),
  }) satisfies CategoryTagGroup

/** What can be told of goods besides their category. */
export const tagGroups = [group(1, '风格', styles, 1), group(2, '空间', rooms, 1), group(3, '颜色', colours, 0)]

const tagIds = new Map(tagGroups.flatMap(({ subTagList }) => subTagList.map(({ id, name }) => [name, id])))

export const tagOf = (name: string) => tagIds.get(name)

/** Which groups suit goods of a top category, the most important first. */
const suiting: Record<string, number[]> = {
  单品: [1, 2, 3],
  材质: [3, 1, 2],
  组合: [1, 2],
  百变筑映: [1],
  数字展厅: [1],
}

export const suitingTags = (topCategory: string) =>
  (suiting[names.get(topCategory) ?? ''] ?? []).map((id, place) => ({ id, sort: 9 - place }))
