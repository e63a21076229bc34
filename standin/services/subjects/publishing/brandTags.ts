import type { BrandGoodsTag } from '#contract/records/category'

const classes = {
  经典系列: ['常青款', '热销款', '限定款'],
  新品系列: ['春季新品', '秋季新品', '设计师联名'],
  工程系列: ['精装配套', '酒店民宿', '商业空间'],
}

/** Each brand has the same classes, under ids of its own: 312 is the second one below the first of brand 3. */
export const brandTags = (brandId: number): BrandGoodsTag[] =>
  Object.entries(classes).flatMap(([name, below], index) => {
    const id = brandId * 100 + (index + 1) * 10
    return [
      { id, name, status: true },
      ...below.map((child, place) => ({ id: id + place + 1, name: child, parentId: id, status: true })),
    ]
  })
