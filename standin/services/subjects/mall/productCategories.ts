import type { ProductCategory } from '#contract/records/category'
import { categories } from '../publishing/categories'

const kinds = categories.slice(0, 2).flatMap(({ children }) => children)

/** What the mall sells is arranged as the libraries are, without their top categories; services stand beside it. */
export const productCategories: ProductCategory[] = [
  ...kinds.map(({ name, children }, index) => ({
    id: 1401 + index,
    name,
    child: children.map((child, place) => ({ id: (1401 + index) * 100 + place + 1, name: child.name, child: [] })),
  })),
  { id: 1437, name: '设计服务', child: [] },
  { id: 1467, name: '施工服务', child: [] },
  { id: 1536, name: '售后服务', child: [] },
]

const ids = new Map(
  kinds.flatMap(({ children }, index) =>
    children.map((child, place) => [child.id, [1401 + index, (1401 + index) * 100 + place + 1]] as [string, number[]]),
  ),
)

/** Where the mall arranges what stands in this category of the libraries. */
export const productCategoriesOf = (category = '') => ids.get(category) ?? []
