/*
 * Answers the home page's requests for banners, brands and services, and lets users pick channels
 * and see whom they follow. The routes read the shared world directly, and only adding or removing
 * a channel changes it. Channels and followed users are both kept as bonds, told apart by their
 * kind, with the id of the tag or user as target. The routes are handed over through the default
 * export, which the index of the families collects.
 */
import * as v from 'valibot'
import { found, refuse } from '../../http/answers'
import { get, open, post } from '../../http/routes'
import { id } from '../../http/shapes'
import type { User } from '../../model/people'
import type { World } from '../../model/world'

/** What the home page shows beside its feed: banners, brands, services, and the user's channels. */
export default function home(world: World) {
  const { banners, brands, services, tags, bonds, users, orgs } = world
  const bondsOf = ({ id }: User, kind: string) => bonds.where((bond) => bond.userId === id && bond.kind === kind)
  const channel = (tagId: number) => ({ tagId, name: tags.get(tagId)?.name ?? '' })

  return [
    get('/api/front/datahome/banner', ({ query }) =>
      banners.where(({ scene }) => scene === query.scene).sort((a, b) => a.sort - b.sort),
    ),
    get('/api/front/datahome/recommendBrandList', (call) => {
      // Query values are texts, so "0" is a filter like any other, while a missing or empty status
      // lets all pass. Only "true" narrows by recommendation; "false" does not ask for the
      // opposite.
      const { recommend, keywords = '', status } = call.query
      const rows = brands.where(
        (brand) =>
          (recommend !== 'true' || brand.recommend) &&
          (!status || brand.status === Number(status)) &&
          brand.brandName.includes(keywords),
      )
      return call.page(rows)
    }),
    get('/api/front/service/manager/info', (call) => found(services.get(call.id()), '服务')),
    get('/api/front/service/manager/list', (call) => {
      const { hide, recommend, cid, orgId, keywords = '', statusOrHide } = call.query
      // The last filter takes pairs of status and hide: "1-0,2-1" keeps services with status 1 and
      // hide 0, and those with status 2 and hide 1.
      const rows = services.where(
        (service) =>
          (!hide || service.hide === Number(hide)) &&
          (recommend !== 'true' || service.recommend) &&
          (!cid || service.cid === cid) &&
          (!orgId || service.orgId === Number(orgId)) &&
          (!statusOrHide || statusOrHide.split(',').includes(`${service.status}-${service.hide}`)) &&
          service.title.includes(keywords),
      )
      return call.page(rows.toReversed(), (service) => ({ ...service, orgName: orgs.get(service.orgId)?.name }))
    }),

    ...open(
      get('/api/front/forCodReq/serviceInfo', (call) => found(services.get(call.id()), '服务')),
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
      // Keeps a user to one bond for each channel, which removing relies on, as it takes away just
      // the first one found.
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
        // A followed user who can't be found is still listed by id, without picture and name.
        const user = users.get(target)
        return { uid: target, avatar: user?.avatar, nickname: user?.nickname }
      }),
    ),
  ]
}
