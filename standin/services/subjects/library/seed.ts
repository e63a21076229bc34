import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstUserId } from '../account/records'
import { attachments } from '../platform/seedFiles'

export const after = ['publishing']

/** Attachments of materials, and what the first user has downloaded of them. */
export function seed({ materials, goodsFiles }: World) {
  const file = (index: number) => {
    const [fileName, size] = attachments[index % attachments.length] ?? attachments[0]
    return { fileName, filePath: `/demo/${fileName}`, size }
  }
  for (const [index, { id }] of materials.all().slice(0, 40).entries()) {
    const { size: fileSize, ...named } = file(index)
    goodsFiles.add({ ...named, fileSize, createBy: 0, createTime: daysAgo(30), goodId: id, type: 0 })
  }
  for (let index = 0; index < 26; index++) {
    const { size, ...named } = file(index)
    const finished = { fileSize: size * 1024 * 1024, createBy: firstUserId, createTime: daysAgo(26 - index * 0.97) }
    goodsFiles.add({ ...named, ...finished, goodId: 30001 + index, type: 1 })
  }
}
