import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'

export const after = ['account', 'community', 'publishing']

const adjectives = ['云朵', '原野', '暖阳', '静谧', '山岚', '知木', '浮光', '素心']

export function seed({ products, services, tags, orgs }: World) {
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  for (let index = 0; index < 150; index++) {
    const price = 199 + ((index * 37) % 4000)
    products.add({
      storeName: `${adjectives[index % 8]}${['沙发', '单椅', '落地灯', '电视柜', '花瓶'][index % 5]}`,
      image: drawn(`goods/${index * 10 + (index % 5)}`),
      price,
      otPrice: Math.round(price * 1.3),
      buyType: index % 2 ? 2 : 1,
      brandId: (index % 12) + 1,
      tagIds: [leaves[(index + 2) % leaves.length]?.id ?? 0],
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
