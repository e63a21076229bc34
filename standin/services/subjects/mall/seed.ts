import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { catalogueOf } from '../publishing/seedGoods'
import { productCategoriesOf } from './productCategories'

export const after = ['account', 'community', 'publishing']

export function seed(world: World) {
  const { products, services, tags, orgs } = world
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  for (const [index, { id, cost, goods }] of catalogueOf(world).sold().entries()) {
    const price = Math.round(cost * (0.8 + (index % 9) / 20))
    products.add({
      id,
      storeName: goods.goodsName,
      image: goods.pictures[0] ?? '',
      price,
      otPrice: Math.round(price * 1.3),
      buyType: index % 2 ? 2 : 1,
      categoryIds: productCategoriesOf(goods.categoryPath.at(-1)),
      brandId: goods.brandId,
      tagIds: [leaves[(index + 2) % leaves.length]?.id ?? 0],
      materialId: goods.id,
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
