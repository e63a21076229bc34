import { found } from '../../http/answers'
import { get, open } from '../../http/routes'
import type { World } from '../../world'
import { isBond } from '../library/records'
import { productView } from '../mall/productView'
import { noteView } from './noteView'

/** Notes as readers find them: alone, by author, and in the home page's feed. */
export default function noteReading(world: World) {
  const { notes, products, bonds, users } = world
  const published = (keywords = '') => notes.where(({ status, title }) => status === '1' && title.includes(keywords))

  return [
    get('/api/front/node/queryNodeById', (call) => noteView(world, found(notes.get(call.id()), '笔记'), call.me)),
    get('/api/front/node/list', (call) => {
      const { uid, status, keywords = '', nodeSourceList } = call.query
      const rows = notes.where(
        (note) =>
          (!uid || note.authorId === Number(uid)) &&
          (!status || note.status === status) &&
          (note.status === '1' || note.authorId === call.me.id) &&
          (!nodeSourceList || nodeSourceList.split(',').includes(note.nodeSource)) &&
          note.title.includes(keywords),
      )
      return call.page(rows.toReversed(), (note) => noteView(world, note, call.me))
    }),
    get('/api/front/node/user', (call) => {
      const author = found(users.get(call.id('uid')), '用户')
      const followers = bonds.where((bond) => isBond(bond, 'follow', 'user', author.id))
      const written = new Set(published().flatMap(({ id, authorId }) => (authorId === author.id ? [id] : [])))
      return {
        uid: author.id,
        nickname: author.nickname,
        avatar: author.avatar,
        mark: '热爱生活，记录每一个家',
        fansNum: followers.length,
        starNum: bonds.where(({ kind, of, target }) => kind === 'like' && of === 'note' && written.has(target)).length,
        follow: followers.some(({ userId }) => userId === call.me.id),
      }
    }),
    get('/api/front/node/listAnonymous', (call) =>
      call.page(published(call.query.keywords).toReversed(), (note) => noteView(world, note, call.me)),
    ),
    get('/api/front/node/mySubscribeNodeList', (call) => {
      const mine = bonds.where(({ userId, kind }) => userId === call.me.id && kind === 'follow')
      const followed = new Set(mine.map(({ target }) => target))
      const rows = published().filter(({ authorId }) => followed.has(authorId))
      return call.page(rows.toReversed(), (note) => noteView(world, note, call.me))
    }),
    ...open(
      get('/api/front/node/nodeAndProductList', (call) => {
        const wanted = call.list('tagIds').map(Number)
        const fits = ({ tagIds }: { tagIds: number[] }) => !wanted.length || tagIds.some((id) => wanted.includes(id))
        const sold = products.where(fits).toReversed()
        // Two notes, then a product, for as long as there are both.
        const feed = published()
          .filter(fits)
          .toReversed()
          .flatMap((note, index) => {
            const product = index % 2 ? sold[(index - 1) / 2] : undefined
            return product ? [{ note }, { product }] : [{ note }]
          })
        return call.page(feed, (entry) => {
          if (!entry.note) return { product: productView(world, entry.product) }
          const node = noteView(world, entry.note, call.reader)
          return { node, star: node.star }
        })
      }),
    ),
  ]
}
