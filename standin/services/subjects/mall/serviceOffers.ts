/*
 * Lets visitors read the services on offer and lets administrators of an organisation write,
 * publish, take down and delete their own. A service moves between saved (status 2, `hide` 0) and
 * published (4, 1). Changes to an existing one go through `own`, which checks role, organisation
 * and present state before anything is stored. Reading joins in the organisation's name through
 * `view`.
 */
import * as v from 'valibot'
import type { ManagedService } from '#contract/records/home'
import { allowed, only } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, open, post } from '../../http/routes'
import { filled, id } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import type { Service } from './records'

const administrators = ['SUPPLIER_ADMIN', 'DESIGNER_ADMIN', 'SMALL_ADMIN', 'SYSTEM_ADMIN']
const written = { cid: filled, imageInput: filled, title: v.pipe(filled, v.maxLength(20)), content: filled }
/** Providers save what they write, or publish it. */
const state = v.union([
  v.object({ status: v.literal(2), hide: v.literal(0) }),
  v.object({ status: v.literal(4), hide: v.literal(1) }),
])

/** What service providers offer, and how they keep it. */
export default function serviceOffers({ services, orgs }: World) {
  const view = (service: Service): ManagedService => ({ ...service, orgName: orgs.get(service.orgId)?.name })

  /** A service of the caller's organisation, in one of the states in which they may do this. */
  function own(me: User, id: number, from: Service['status'][]) {
    only(me, ...administrators)
    // `from` holds the states in which the step may be taken; the callers below pass 2 and 6 for
    // editing and deleting, 4 for taking down.
    return allowed(services.get(id), { what: '服务', by: ({ orgId }) => orgId === me.orgId, from })
  }

  return [
    get('/api/front/service/manager/info', (call) => {
      const service = found(services.get(call.id()), '服务')
      // What is not on the market stays visible to its own organisation. A caller without one
      // matches no service, as each service has an `orgId`.
      return service.hide === 1 || service.orgId === call.me.orgId ? view(service) : refuse('该服务已下架')
    }),
    get('/api/front/service/manager/list', (call) => {
      const { hide, recommend, cid, orgId, keywords = '', statusOrHide } = call.query
      // The first condition holds whatever the query says, so asking for hidden services yields
      // just the caller's own. `statusOrHide` takes pairs such as "2-0,6-2", and one match is
      // enough.
      const rows = services.where(
        (service) =>
          (service.hide === 1 || service.orgId === call.me.orgId) &&
          (!hide || service.hide === Number(hide)) &&
          (recommend !== 'true' || service.recommend) &&
          (!cid || service.cid === cid) &&
          (!orgId || service.orgId === Number(orgId)) &&
          (!statusOrHide || statusOrHide.split(',').includes(`${service.status}-${service.hide}`)) &&
          mentions(keywords, service.title),
      )
      // Latest update first, compared as text; services without a time go last.
      return call.page(
        rows.toSorted((one, other) => (other.updateTime ?? '').localeCompare(one.updateTime ?? '')),
        view,
      )
    }),
    ...open(get('/api/front/forCodReq/serviceInfo', (call) => view(found(services.get(call.id()), '服务')))),

    post('/api/front/service/manager/save', v.intersect([v.object(written), state]), ({ me, body }) => {
      only(me, ...administrators)
      const author = { createUser: me.nickname, createTime: timeText(), updateUser: me.nickname }
      // Organisation and `recommend` follow the spread, so the body cannot set them.
      services.add({
        ...body,
        ...author,
        updateTime: timeText(),
        orgId: me.orgId ?? refuse('请先加入企业'),
        recommend: false,
      })
    }),
    post('/api/front/service/manager/update', v.intersect([v.object({ id, ...written }), state]), ({ me, body }) => {
      // A published service has to be taken down before it can be edited. The body carries the new
      // state, so one request can both change and publish it.
      services.change(own(me, body.id, [2, 6]), { ...body, updateUser: me.nickname, updateTime: timeText() })
    }),
    post(
      '/api/front/service/manager/updateStatus',
      v.object({ id, status: v.literal(2), hide: v.literal(0) }),
      ({ me, body: { id, ...state } }) => {
        // Taking down turns a published service back into a saved one, which may then be edited or
        // deleted.
        services.change(own(me, id, [4]), { ...state, updateUser: me.nickname, updateTime: timeText() })
      },
    ),
    get('/api/front/service/manager/delete', (call) => services.remove(own(call.me, call.id(), [2, 6]))),
  ]
}
