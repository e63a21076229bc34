import { refusalOf } from '@/core/response'
import { keyOf } from './keyOf'
import { type PageAnswer, toPage } from './page'
import type { PageWish } from './question'

type Load<Row> = (wish: PageWish) => Promise<PageAnswer<Row> | undefined>

/** The rows of a list, page by page to its end. Some services give all of them, whatever page they are asked for. */
export async function* pagesOf<Row>(load: Load<Row>) {
  const seen = new Set<string>()
  for (let page = 1; ; page++) {
    const { rows, total } = toPage(await load({ page, limit: 1000 }))
    yield rows
    const before = seen.size
    for (const row of rows) seen.add(keyOf(row))
    if (seen.size === before || seen.size >= (total ?? Infinity)) return
  }
}

/**
 * A record as it is now, where the services give no single ones: it is looked for in these lists, one after the other,
 * each to its end. Without it this fails: changes that were laid onto an old one would undo what others have done.
 */
export async function foundIn<Row>(isWanted: (row: Row) => boolean, ...lists: Load<Row>[]) {
  for (const load of lists) {
    for await (const rows of pagesOf(load)) {
      const wanted = rows.find(isWanted)
      if (wanted) return wanted
    }
  }
  throw refusalOf({ message: '没有找到这条记录，可能已被他人删除或移走，修改未保存' })
}
