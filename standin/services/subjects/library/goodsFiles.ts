/*
 * Serves two kinds of records from one collection, told apart by `type`: files attached to goods
 * (0) and users' downloads of them (1 and 2). Attachments are listed and saved as the whole list
 * of one `goodId`, while downloads are added, changed and paged for the user who made them. Names
 * and paths are kept decoded and go through `encoded` on their way out.
 */
import * as v from 'valibot'
import { here } from '../../http/addresses'
import { allowed } from '../../http/allowed'
import { del, get, post, put } from '../../http/routes'
import { filled, id, ids, maybe, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { GoodsFile } from './records'

const attached = 0

const record = v.object({
  goodId: none(id),
  fileName: filled,
  /** Below the folder of all attachments. */
  filePath: filled,
  fileSize: none(number),
  downloadTime: none(number),
  downloadLocalFilePath: maybe(text),
})
/** 2: a download was asked for, 1: it has finished. */
const download = v.object({ ...record.entries, id: none(id), type: v.picklist([1, 2]) })

/** Files that belong to goods, and what users have downloaded of them. */
export default function goodsFiles({ goodsFiles }: World) {
  const encoded = (file: GoodsFile) => ({
    ...file,
    fileName: encodeURI(file.fileName),
    filePath: encodeURI(file.filePath),
    isDownload: true,
  })
  // Each part of the path is encoded by itself, so the slashes still divide it while a "#" or "?"
  // in a name can't cut the address short: "/demo/a b.zip" ends as "/sucai/demo/a%20b.zip".
  const addressOf = ({ filePath }: GoodsFile) => `${here}/sucai${filePath.split('/').map(encodeURIComponent).join('/')}`
  return [
    post('/manager/goods/file/list', v.object({ goodId: id }), ({ body: { goodId } }) =>
      goodsFiles
        .where((file) => file.goodId === goodId && file.type === attached)
        .map((file) => ({ ...encoded(file), downloadLocalFilePath: addressOf(file) })),
    ),
    post('/manager/goods/file/saveGoodsFiles', v.array(record), ({ me, body }) => {
      // These come encoded, unlike the records of downloads.
      const files = body.map((file) => ({
        ...file,
        fileName: decodeURIComponent(file.fileName),
        filePath: decodeURIComponent(file.filePath),
      }))
      // The list takes the place of the former one. What it holds again stays the same record.
      const former = goodsFiles.where(({ type, goodId }) => type === attached && goodId === body[0]?.goodId)
      // Two files are the same if their paths are. One that is sent again under another name
      // therefore keeps its former record, name included.
      const isAmong = (list: { filePath: string }[], { filePath }: { filePath: string }) =>
        list.some((file) => file.filePath === filePath)
      for (const file of former) if (!isAmong(files, file)) goodsFiles.remove(file)
      for (const file of files) {
        if (isAmong(former, file)) continue
        goodsFiles.add({ ...file, type: attached, createBy: me.id, createTime: timeText() })
      }
    }),
    del('/manager/goods/file', ids, ({ me, body }) => {
      for (const id of body) {
        const file = goodsFiles.get(id)
        // Ids that find nothing are passed over, so deleting twice does no harm.
        if (file && (file.type === attached || file.createBy === me.id)) goodsFiles.remove(file)
      }
    }),
    get('/manager/goods/file/page', (call) => {
      const type = Number(call.query.type ?? 1)
      const rows = goodsFiles.where((file) => file.createBy === call.me.id && file.type === type)
      return call.page(rows.toReversed(), encoded)
    }),
    post('/manager/goods/file', download, ({ me, body }) =>
      encoded(goodsFiles.add({ ...body, id: undefined, createBy: me.id, createTime: timeText() })),
    ),
    put('/manager/goods/file', download, ({ me, body }) => {
      // The id only selects the record and must not be among the changes.
      const { id = 0, ...changes } = body
      const file = allowed(goodsFiles.get(id), { what: '下载记录', by: ({ createBy }) => createBy === me.id })
      // The time is set anew, so it tells when the download last changed, not when it was asked
      // for.
      goodsFiles.change(file, { ...changes, createTime: timeText() })
    }),
  ]
}
