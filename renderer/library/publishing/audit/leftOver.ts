import type { GoodsFile } from '#contract/records/goodsFile'
import { attachmentPath, decoded } from '@/core/attachments'
import { sameId } from '@/core/values/ids'

/** Where an attachment lies. */
export const pathOf = ({ filePath }: Pick<GoodsFile, 'filePath'>) => decoded(attachmentPath(filePath))

/**
 * What is still stored of the former list after one with these paths was saved. Some services put the new one in its place,
 * others add to it, or keep the records of files that come again.
 */
export function leftOver(before: GoodsFile[], now: GoodsFile[], paths: string[]) {
  const isFormer = ({ id }: GoodsFile) => before.some((file) => sameId(file.id, id))
  const added = now.filter((file) => !isFormer(file)).map(pathOf)
  return now.filter((file) => isFormer(file) && (added.includes(pathOf(file)) || !paths.includes(pathOf(file))))
}
