import type { ProductAttribute } from '#contract/records/product'
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { catalogueOf } from '../publishing/seedGoods'
import { productCategoriesOf } from './productCategories'
import type { ProductVersion } from './records'

export const after = ['account', 'community', 'publishing']

/** A third comes in one version, the others in colours or sizes. */
function versionsOf(index: number): [suks: string[], attributes: ProductAttribute[]] {
  const [attrName = '规格', suks = ['默认规格']] =
    ([[], ['颜色', ['米白', '雾蓝', '暖灰']], ['尺寸', ['标准款', '加大款']]] as [string?, string[]?][])[index % 3] ??
    []
  return [suks, [{ attrName, attrValues: suks.join(',') }]]
}

export function seed(world: World) {
  const { products, services, tags, orgs, brands } = world
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  const sold = catalogueOf(world).sold()
  const count = sold.length
  for (const [index, { id, cost, goods }] of sold.entries()) {
    const price = Math.round(cost * (0.8 + (index % 9) / 20))
    const image = goods.pictures[0] ?? ''
    const [suks, attributes] = versionsOf(index)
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
  const providers = orgs.where(({ type }) => type === 'DESIGNER_STORE' || type === 'SMALL_STORE')
  const offers = [
    '全屋效果图三日达',
    '上门量房与平面优化',
    '施工全程监理',
    '软装搭配方案',
    '灯光设计咨询',
    '样板间拍摄',
  ]
  for (let index = 0; index < 30; index++) {
    const title = offers[index % 6] ?? ''
    services.add({
      title,
      synopsis: '专业团队，按时交付，不满意可修改',
      imageInput: drawn(`rooms/${index + 60}`),
      content: `<h3>${title}</h3><p>由认证服务商提供，全程可在筑映中沟通与验收。</p><p><img src="${drawn(`rooms/${index + 61}`)}" alt=""></p>`,
      cid: String((index % 4) + 1),
      orgId: providers[index % providers.length]?.id ?? 0,
      status: 4,
      hide: 1,
      recommend: index % 2 === 0,
      updateTime: daysAgo(30 - index),
    })
  }
}
