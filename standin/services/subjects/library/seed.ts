import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstUserId } from '../account/records'
import { attachments } from '../platform/seedFiles'
import { firstGoodsId } from '../publishing/records'

export const after = ['account', 'publishing']

/** What the first user has collected and bought; attachments of goods, and what was downloaded of them. */
export function seed({ goodsFiles, bonds, assets, users }: World) {
  const first = users.get(firstUserId)
  for (let index = 0; index < 70; index++) {
    bonds.add({ userId: firstUserId, kind: 'collect', of: 'GOODS', target: firstGoodsId + index * 13 })
    const skuId = firstGoodsId + index * 17 + 1
    assets.add({ userId: firstUserId, orgId: first?.orgId, skuId, createTime: daysAgo(70 - index) })
  }
  const file = (index: number) => {
    const [fileName, size] = attachments[index % attachments.length] ?? attachments[0]
    return { fileName, filePath: `/demo/${fileName}`, size }
  }
  for (let index = 0; index < 40; index++) {
    const { size: fileSize, ...named } = file(index)
    goodsFiles.add({ ...named, fileSize, createBy: 0, createTime: daysAgo(30), goodId: firstGoodsId + index, type: 0 })
  }
  for (let index = 0; index < 26; index++) {
    const { size, ...named } = file(index)
    const finished = { fileSize: size * 1024 * 1024, createBy: firstUserId, createTime: daysAgo(26 - index * 0.97) }
    goodsFiles.add({ ...named, ...finished, goodId: firstGoodsId + index, type: 1 })
  }
}
