import * as v from 'valibot'
import { found, refuse } from '../../http/answers'
import { get, open, post } from '../../http/routes'
import { id } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'

/** What the home page shows beside its feed: banners, and the user's channels. */
export default function home(world: World) {
  const { banners, tags, bonds, users } = world
  const bondsOf = ({ id }: User, kind: string) => bonds.where((bond) => bond.userId === id && bond.kind === kind)
  const channel = (tagId: number) => ({ tagId, name: tags.get(tagId)?.name ?? '' })

  return [
    get('/api/front/datahome/banner', ({ query }) =>
      banners.where(({ scene }) => scene === query.scene).sort((a, b) => a.sort - b.sort),
    ),
    ...open(
      get('/api/front/userChannelSelect', (call) =>
        call.page(
          tags.where(({ parentId }) => !parentId),
          ({ id, name }) => ({ tagId: id, name, subTagList: tags.where(({ parentId }) => parentId === id) }),
        ),
      ),
    ),
    get('/api/front/myChannel', ({ me }) => bondsOf(me, 'channel').map(({ target }) => channel(target))),
    post('/api/front/channel/addChannel', v.object({ tagId: id }), ({ me, body: { tagId } }) => {
      found(tags.get(tagId), '频道')
      if (bondsOf(me, 'channel').some(({ target }) => target === tagId)) refuse('已添加该频道')
      bonds.add({ userId: me.id, kind: 'channel', of: 'tag', target: tagId })
    }),
    post('/api/front/channel/removeChannel', v.object({ tagId: id }), ({ me, body }) => {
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
  ]
}
