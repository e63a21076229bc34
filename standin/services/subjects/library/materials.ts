/*
 * Answers the searches of materials: one over everything that has passed its review and is on
 * sale, one over the caller's own goods in whatever state. Both filter the collection, turn the
 * rows round and let `call.page` put each through `card`. The tree of categories comes from the
 * same records by way of `below`.
 */
import { get, open } from '../../http/routes'
import type { World } from '../../world'
import type { Material } from '../publishing/records'

/** The libraries' materials, as lists find them. */
export default function materialSearch({ materials, categories, brands }: World) {
  // A key without a category leaves an empty name, so the names still stand at the same positions
  // as the keys.
  const names = (path: string[]) =>
    path.map((key) => categories.find((category) => category.key === key)?.name ?? '').join(',')

  const card = (material: Material) => {
    const brand = brands.get(material.brandId ?? 0)
    return {
      ...material,
      categoryId: material.categoryPath.at(-1),
      categoryPath: material.categoryPath.join(','),
      categoryNamePath: names(material.categoryPath),
      dmInfo: JSON.stringify(material.dmInfo),
      brandName: brand?.brandName,
      brandUrl: brand?.brandLogo,
    }
  }

  interface Branch {
    id: string
    name: string
    children: Branch[]
  }
  // Calls itself for each child and ends at categories that have none, so the parents must not
  // form a circle.
  const below = (parent: string): Branch[] =>
    categories
      .where(({ parentKey }) => parentKey === parent)
      .map(({ key, name }) => ({ id: key, name, children: below(key) }))

  return [
    ...open(
      get('/buyer/goods/category/get/:id', (call) => below(call.text('id'))),
      get('/buyer/goods/goods/es', (call) => {
        const { keyword = '', categoryId, publicLibrary, recommendMaterial, order } = call.query
        const wanted = call.list('categoryIds')
        // A condition whose field is missing from the query lets everything through. Flags arrive
        // as text, hence '1' and 'true'. The keyword "12" finds names that contain it and also the
        // material whose id is 12.
        const rows = materials.where(
          (material) =>
            material.authFlag === 'PASS' &&
            material.marketEnable === 'UPPER' &&
            (publicLibrary !== '1' || material.publicLibrary) &&
            (recommendMaterial !== 'true' || material.recommendMaterial) &&
            (!categoryId || material.categoryPath.includes(categoryId)) &&
            (!wanted.length || wanted.some((key) => material.categoryPath.includes(key))) &&
            (!keyword || material.goodsName.includes(keyword) || String(material.id) === keyword),
        )
        return call.page(order === 'asc' ? rows : rows.toReversed(), card)
      }),
    ),
    get('/store/goods/goods/list', (call) => {
      const { marketEnable, authFlag, goodsName = '' } = call.query
      // An empty `goodsName` is part of every name and so narrows nothing.
      const rows = materials.where(
        (material) =>
          material.ownerId === call.me.id &&
          (!marketEnable || material.marketEnable === marketEnable) &&
          (!authFlag || material.authFlag === authFlag) &&
          material.goodsName.includes(goodsName),
      )
      return call.page(rows.toReversed(), card)
    }),
  ]
}
