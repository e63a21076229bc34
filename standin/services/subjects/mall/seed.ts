/*
 * Fills the mall with products made from the publishing catalogue, then has services and brand
 * authorisations seeded. Variety comes from remainders of an item's index and id, not from chance,
 * so the same catalogue gives the same prices, versions and terms. Only the times depend on when
 * it runs.
 */
import type { ProductAttribute } from '#contract/records/product'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { catalogueOf } from '../publishing/seedGoods'
import { productCategoriesOf } from './productCategories'
import { seedAuthorizations } from './seedAuthorizations'
import { seedServices } from './seedServices'
import type { ProductVersion } from './records'

/**
 * Users, organisations, tags, brands and the catalogue are read here and in the two seeds called
 * at the end, so they must be stored first.
 */
export const after = ['account', 'community', 'publishing']

/** A third comes in one version, the others in colours or sizes. */
function versionsOf(index: number): [suks: string[], attributes: ProductAttribute[]] {
  // Index 0 finds an empty pair, so both defaults apply; index 1 gives three colours, index 2 two
  // sizes, and index 3 starts over.
  const [attrName = '规格', suks = ['默认规格']] =
    ([[], ['颜色', ['米白', '雾蓝', '暖灰']], ['尺寸', ['标准款', '加大款']]] as [string?, string[]?][])[index % 3] ??
    []
  return [suks, [{ attrName, attrValues: suks.join(',') }]]
}

export function seed(world: World) {
  const { products, tags, brands } = world
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  const sold = catalogueOf(world).sold()
  const count = sold.length
  for (const [index, { id, cost, goods }] of sold.entries()) {
    // The factor runs from 0.8 to 1.2 in nine steps: a cost of 1000 gives 800 at index 0 and 1000
    // at index 4.
    const price = Math.round(cost * (0.8 + (index % 9) / 20))
    const image = goods.pictures[0] ?? ''
    const [suks, attributes] = versionsOf(index)
    // With a price of 1000 the second version retails at 1100, so its cost is 770, wholesale 880
    // and `otPrice` 1430. For product 50001 its id is 1500011; ten ids are set aside per product,
    // so more versions would run into the next one's.
    const versions = suks.map((suk, at): ProductVersion => {
      // Larger ones cost more; the first keeps the product's id.
      const retail = price + Math.round(price * 0.1) * at
      return {
        id: at ? 1_000_000 + id * 10 + at : id,
        suk,
        image,
        cost: Math.round(retail * 0.7),
        wholesalePrice: Math.round(retail * 0.8),
        price: retail,
        otPrice: Math.round(retail * 1.3),
      }
    })
    const [first, ...others] = versions as [ProductVersion, ...ProductVersion[]]
    // Even indexes go to small shops, odd ones to wholesale. Every 37th, from index 36 on, is off
    // the shelf.
    products.add({
      id,
      storeName: goods.goodsName,
      image,
      unitName: '件',
      buyType: index % 2 ? 2 : 1,
      isShow: index % 37 === 36 ? 0 : 1,
      categoryIds: productCategoriesOf(goods.categoryPath.at(-1)),
      brandId: goods.brandId,
      supplierId: brands.get(goods.brandId ?? 0)?.orgId,
      tagIds: [leaves[(index + 2) % leaves.length]?.id ?? 0],
      materialId: goods.id,
      attributes,
      versions: [first, ...others],
      extension: {
        materials: ['棉麻', '实木', '头层牛皮', '金属'][index % 4],
        length: goods.length,
        width: goods.width,
        height: goods.height,
        freightAmount: (id % 4) * 20,
        installAmount: (id % 3) * 30,
        installExplain: '送货上门，安装师傅提前一天预约',
        supplyDay: [0, 30, 45, 15][index % 4],
        customType: index % 4 ? 2 : 1,
        settleStage: '发货前结清',
      },
      smallAddPoint: 12,
      localAddPoint: 0,
      platformAddPoint: 8,
      guideAddPoint: 3,
      content: `<p>${goods.goodsName}</p>${goods.pictures.map((picture) => `<p><img src="${picture}" alt=""></p>`).join('')}`,
      // The newest stand first: some came today, others within the week or the month.
      updateTime: daysAgo((count - index) / 8),
    })
  }
  seedServices(world)
  seedAuthorizations(world)
}
