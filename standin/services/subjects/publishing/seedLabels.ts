import { daysAgo } from '../../times'
import type { World } from '../../world'

const classes = {
  经典系列: ['常青款', '热销款', '限定款'],
  新品系列: ['春季新品', '秋季新品', '设计师联名'],
  工程系列: ['精装配套', '酒店民宿', '商业空间'],
}

/** Each brand begins with the same classes, under ids of its own: 312 is the second one below the first of brand 3. */
export function seedLabels({ brandLabels }: World, brandId: number) {
  const known = { brandId, status: true, updateUser: '品牌管理员', updateTime: daysAgo(40) }
  for (const [index, [name, below]] of Object.entries(classes).entries()) {
    const { id } = brandLabels.add({ ...known, id: brandId * 100 + (index + 1) * 10, name, sort: 3 - index })
    for (const [place, child] of below.entries())
      brandLabels.add({ ...known, id: id + place + 1, name: child, parentId: id, sort: 3 - place })
  }
}
