import { refusalOf } from '@/core/response'
import { type PageAnswer, toPage } from './page'
import type { PageWish } from './question'

/**
 * A record as it is now, where the services give no single ones: it is looked for in these lists, one after the other,
 * each to its end. Without it this fails: changes that were laid onto an old one would undo what others have done.
 */
export async function foundIn<Row>(
  isWanted: (row: Row) => boolean,
  ...lists: ((wish: PageWish) => Promise<PageAnswer<Row> | undefined>)[]
) {
  for (const load of lists) {
    let seen = 0
    for (let page = 1; ; page++) {
      const { rows, total } = toPage(await load({ page, limit: 1000 }))
      const wanted = rows.find(isWanted)
      if (wanted) return wanted
      seen += rows.length
      if (!rows.length || seen >= (total ?? Infinity)) break
    }
  }
  throw refusalOf({ message: '没有找到这条记录，可能已被他人删除或移走，修改未保存' })
}
