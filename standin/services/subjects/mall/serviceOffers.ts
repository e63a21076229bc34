import { found } from '../../http/answers'
import { get, open } from '../../http/routes'
import type { World } from '../../world'

/** What service providers offer. */
export default ({ services, orgs }: World) => [
  get('/api/front/service/manager/info', (call) => found(services.get(call.id()), '服务')),
  get('/api/front/service/manager/list', (call) => {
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
    return call.page(rows.toReversed(), (service) => ({ ...service, orgName: orgs.get(service.orgId)?.name }))
  }),
  ...open(get('/api/front/forCodReq/serviceInfo', (call) => found(services.get(call.id()), '服务'))),
]
