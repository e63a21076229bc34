import type { CommunityUser } from '#contract/records/note'
import { drawn } from '../../http/addresses'
import { found } from '../../http/answers'
import { get, open } from '../../http/routes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { isBond } from '../library/records'
import { productView } from '../mall/productView'
import { noteView } from './noteView'
import { manages, readNote } from './noteWriting'
import { noteStates, type Note } from './records'

const { published, draft } = noteStates

const matches = ({ title, id }: Note, words: string) => mentions(words, title) || String(id) === words

const byTime = (a: Note, b: Note) => (a.createTime < b.createTime ? -1 : 1)

/** Notes as readers find them: alone, by author, and in the home page's feed. */
export default function noteReading(world: World) {
  const { notes, products, bonds, users, tags, brands } = world
  /** The newest ones last. */
  const publishedNotes = (keywords = '') =>
    notes.where((note) => note.status === published && !note.campaign && matches(note, keywords)).sort(byTime)

  return [
    get('/api/front/node/queryNodeById', (call) => noteView(world, readNote(world, call.id(), call.me), call.me)),
    get('/api/front/node/list', (call) => {
      const { uid, status, keywords = '', nodeSourceList, operationUid } = call.query
      // Somebody's page shows what they have published; without a name the caller's own notes are meant.
      const isListed = uid
        ? (note: Note) => note.authorId === Number(uid) && note.status === published
        : manages(call.me)
      const rows = notes.where(
        (note) =>
          !note.campaign &&
          isListed(note) &&
          (!status || note.status === (Number(status) || draft)) &&
          (!nodeSourceList || nodeSourceList.split(',').includes(note.nodeSource)) &&
          (!operationUid || note.operationUid === Number(operationUid)) &&
          matches(note, keywords),
      )
      return call.page(rows.sort(byTime).toReversed(), (note) => noteView(world, note, call.me))
    }),
    get('/api/front/node/user', (call): CommunityUser => {
      const author = found(users.get(call.id('uid')), '用户')
      const followers = bonds.where((bond) => isBond(bond, 'follow', 'user', author.id))
      const written = new Set(publishedNotes().flatMap(({ id, authorId }) => (authorId === author.id ? [id] : [])))
      return {
        uid: author.id,
        nickname: author.nickname,
        avatar: author.avatar,
        mark: '热爱生活，记录每一个家',
        fansNum: followers.length,
        starNum: bonds.where(({ kind, of, target }) => kind === 'like' && of === 'note' && written.has(target)).length,
        follow: followers.some(({ userId }) => userId === call.me.id),
        cardUrl: drawn(`cards/${author.id}`),
      }
    }),
    get('/api/front/node/queryNodeByBrandName', (call) => {
      const brand = brands.find(({ brandName }) => brandName === call.query.brandName)
      const introduction = publishedNotes().findLast(
        (note) => note.brandId === brand?.id && note.authorId === brand?.ownerId,
      )
      return introduction ? noteView(world, introduction, call.me) : null
    }),
    // Accounts under which an organisation publishes.
    get('/api/front/operationPage', (call) =>
      call.page(
        users.where(({ orgId }) => orgId !== undefined && orgId === call.me.orgId),
        ({ id: uid, realName }) => ({ uid, realName }),
      ),
    ),
    get('/api/front/node/tagList', (call) =>
      call.page(
        tags.where(({ parentId }) => !parentId),
        ({ id, name }) => ({ id, name, subTagList: tags.where(({ parentId }) => parentId === id) }),
      ),
    ),
    get('/api/front/node/listAnonymous', (call) =>
      call.page(publishedNotes(call.query.keywords).toReversed(), (note) => noteView(world, note, call.me)),
    ),
    get('/api/front/node/mySubscribeNodeList', (call) => {
      const mine = bonds.where(({ userId, kind }) => userId === call.me.id && kind === 'follow')
      const followed = new Set(mine.map(({ target }) => target))
      const rows = publishedNotes().filter(({ authorId }) => followed.has(authorId))
      return call.page(rows.toReversed(), (note) => noteView(world, note, call.me))
    }),
    ...open(
      get('/api/front/node/nodeAndProductList', (call) => {
        const wanted = call.list('tagIds').map(Number)
        const fits = ({ tagIds }: { tagIds: number[] }) => !wanted.length || tagIds.some((id) => wanted.includes(id))
        const sold = products.where(fits).toReversed()
        // Two notes, then a product, for as long as there are both.
        const feed = publishedNotes()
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
