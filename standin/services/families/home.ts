/*
 * Answers the home page's lists, keeps the user's channels, and builds two feeds: an open one that
 * mixes notes with products, and one of notes by followed authors. Both feeds shape their notes
 * with the same card. Likes, collections, channels and follows are all bonds in the shared world,
 * told apart by kind, and only the two channel routes write to it.
 */
import * as v from 'valibot'
import { found, refuse } from '../http/answers'
import { get, open, post } from '../http/routes'
import { id } from '../http/shapes'
import type { Note } from '../model/market'
import type { User } from '../model/people'
import type { World } from '../model/world'

/** What the home page shows: banners, brands, services, and a feed of notes and products by channel. */
export function home(world: World) {
  const { banners, brands, services, notes, products, tags, bonds, users, orgs } = world
  const bondsOf = ({ id }: User, kind: string) => bonds.where((bond) => bond.userId === id && bond.kind === kind)
  const channel = (tagId: number) => ({ tagId, name: tags.get(tagId)?.name ?? '' })

  // Likes and collections are counted from the bonds on each call, so there is no stored number to
  // keep in step. The bond must also be of a note, because a tag or user may have the same id as
  // target.
  const noteCard = (note: Note) => {
    const author = users.get(note.authorId)
    const count = (kind: string) =>
      bonds.where((bond) => bond.of === 'note' && bond.target === note.id && bond.kind === kind).length
    return {
      ...note,
      coverUrl: note.imageInfo.split(',')[0],
      createBy: note.authorId,
      createByName: author?.nickname,
      avatar: author?.avatar,
      likeNum: count('like'),
      starNum: count('collect'),
    }
  }

  return [
    get('/api/front/datahome/banner', ({ query }) =>
      banners.where(({ scene }) => scene === query.scene).sort((a, b) => a.sort - b.sort),
    ),
    get('/api/front/datahome/recommendBrandList', (call) => {
      // An absent filter lets all brands pass. The status arrives as text and is turned into a
      // number for the comparison, and "0" does filter, being a text that isn't empty.
      const { recommend, keywords = '', status } = call.query
      const rows = brands.where(
        (brand) =>
          (recommend !== 'true' || brand.recommend) &&
          (!status || brand.status === Number(status)) &&
          brand.brandName.includes(keywords),
      )
      return call.page(rows)
    }),
    get('/api/front/service/manager/list', (call) => {
      // Filters add up: a service must meet each one that was given. In statusOrHide one matching
      // pair is enough, so "1-0,1-1" means status 1, hidden or not.
      const { hide, recommend, cid, orgId, keywords = '', statusOrHide } = call.query
      const rows = services.where(
        (service) =>
          (!hide || service.hide === Number(hide)) &&
          (recommend !== 'true' || service.recommend) &&
          (!cid || service.cid === cid) &&
          (!orgId || service.orgId === Number(orgId)) &&
          (!statusOrHide || statusOrHide.split(',').includes(`${service.status}-${service.hide}`)) &&
          service.title.includes(keywords),
      )
      // Reversing works on a copy, so the rows in the world keep their order.
      return call.page(rows.toReversed(), (service) => ({ ...service, orgName: orgs.get(service.orgId)?.name }))
    }),

    ...open(
      get('/api/front/userChannelSelect', (call) =>
        call.page(
          tags.where(({ parentId }) => !parentId),
          ({ id, name }) => ({ tagId: id, name, subTagList: tags.where(({ parentId }) => parentId === id) }),
        ),
      ),
      get('/api/front/node/nodeAndProductList', (call) => {
        const wanted = call.list('tagIds').map(Number)
        // Without tags all fits; otherwise one tag in common is enough.
        const fits = ({ tagIds }: { tagIds: number[] }) => !wanted.length || tagIds.some((id) => wanted.includes(id))
        const written = notes.where((note) => note.status === '1' && fits(note)).toReversed()
        const sold = products.where(fits).toReversed()
        // Two notes, then a product, for as long as there are both.
        const feed = written.flatMap((note, index) => {
          const product = index % 2 ? sold[(index - 1) / 2] : undefined
          return product ? [{ note }, { product }] : [{ note }]
        })
        // The two kinds of entry are told apart by their field: products go out as they are, notes
        // as a card under the name "node".
        return call.page(feed, (entry) => ('product' in entry ? entry : { node: noteCard(entry.note), star: false }))
      }),
    ),
    get('/api/front/myChannel', ({ me }) => bondsOf(me, 'channel').map(({ target }) => channel(target))),
    post('/api/front/channel/addChannel', v.object({ tagId: id }), ({ me, body: { tagId } }) => {
      found(tags.get(tagId), '频道')
      // A second bond for the same channel would make it show up twice in the user's list and
      // outlive one removal.
      if (bondsOf(me, 'channel').some(({ target }) => target === tagId)) refuse('已添加该频道')
      bonds.add({ userId: me.id, kind: 'channel', of: 'tag', target: tagId })
    }),
    post('/api/front/channel/removeChannel', v.object({ tagId: id }), ({ me, body }) => {
      // Only the user's own bonds are searched, so nobody can take away a channel of somebody
      // else's.
      bonds.remove(
        found(
          bondsOf(me, 'channel').find(({ target }) => target === body.tagId),
          '频道',
        ),
      )
    }),
    get('/api/front/subscribe/findMySubscribe', (call) =>
      call.page(bondsOf(call.me, 'follow'), ({ target }) => {
        const user = users.get(target)
        return { uid: target, avatar: user?.avatar, nickname: user?.nickname }
      }),
    ),
    get('/api/front/node/mySubscribeNodeList', (call) => {
      // The ids are gathered in a set once, before the notes are gone through.
      const followed = new Set(bondsOf(call.me, 'follow').map(({ target }) => target))
      return call.page(
        notes.where(({ authorId, status }) => status === '1' && followed.has(authorId)).toReversed(),
        noteCard,
      )
    }),
  ]
}
