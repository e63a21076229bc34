/*
 * Fills the library with demo records. `seed` gives the first user collected goods and products,
 * bought goods and finished downloads, while `stock` hands the collection a function that makes
 * the attachments of the whole catalogue. Both take names, paths and sizes from `file`, and both
 * count goods from `firstGoodsId`.
 */
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstUserId } from '../account/records'
import { attachments } from '../platform/seedFiles'
import { firstGoodsId, goodsIdOf } from '../publishing/records'
import { catalogueSize } from '../publishing/seedGoods'

/**
 * `seed` reads users and products, which have to be there before it runs.
 */
export const after = ['account', 'publishing', 'mall']

/** What the first user has collected and bought; attachments of goods, and what was downloaded of them. */
export function seed({ goodsFiles, bonds, assets, products, users }: World) {
  const first = users.get(firstUserId)
  for (let index = 0; index < 70; index++) {
    bonds.add({ userId: firstUserId, kind: 'collect', of: 'GOODS', target: firstGoodsId + index * 13 })
    const skuId = firstGoodsId + index * 17 + 1
    assets.add({ userId: firstUserId, orgId: first?.orgId, skuId, createTime: daysAgo(70 - index) })
  }
  for (const { id: target } of products.all().slice(0, 24))
    bonds.add({ userId: firstUserId, kind: 'collect', of: 'product', target })
  for (let index = 0; index < 26; index++) {
    // The downloads lie a little less than a day apart, from 26 days ago to 1.75.
    const finished = { createBy: firstUserId, createTime: daysAgo(26 - index * 0.97) }
    goodsFiles.add({ ...file(index), ...finished, goodId: firstGoodsId + index, type: 1 })
  }
}

function file(index: number) {
  // The remainder starts the list again when the index runs past its end. Sizes are multiplied
  // into bytes, so 2 becomes 2097152.
  const [fileName, size] = attachments[index % attachments.length] ?? attachments[0]
  return { fileName, filePath: `/demo/${fileName}`, fileSize: size * 1024 * 1024 }
}

/** All goods come with files of their own, which share what they hold. */
export const stock = ({ goodsFiles }: World) =>
  goodsFiles.stock(() => {
    const createTime = daysAgo(30)
    return Array.from({ length: catalogueSize }, (_, number) => goodsIdOf(firstGoodsId + number)).flatMap((goodId) =>
      ['模型源文件', '高清贴图'].slice(goodId % 2).map((name, index) => {
        // Goods with an even id get both files, those with an odd one just the second. Twice the
        // id plus the index keeps the ids apart: 10 takes 20 and 21, 11 takes 22.
        const content = file(goodId + index)
        return {
          ...content,
          id: 2 * goodId + index,
          fileName: `${name}_${goodId}.zip`,
          goodId,
          type: 0,
          createBy: 0,
          createTime,
        }
      }),
    )
  })
