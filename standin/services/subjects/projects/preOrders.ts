import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { found } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, maybe, text } from '../../http/shapes'
import type { World } from '../../world'
import { isMember } from './owned'

const material = v.object({ dmId: maybe(v.union([text, id])), dmClass: maybe(text) })
const prefix = 'PM'

/** Orders of a project's materials, on their way to be paid. */
export default function preOrders({ preOrders, projects }: World) {
  const existing = (number: string) => found(preOrders.get(Number(number.replace(prefix, ''))), '订单')
  return [
    post(
      '/buyer/liveScene/api/buyMaterialPreOrder',
      v.object({ projectId: id, dmInfoList: v.array(material) }),
      ({ me, body: { projectId, dmInfoList: materials } }) => {
        allowed(projects.get(projectId), { what: '项目', by: isMember(me) })
        return `${prefix}${preOrders.add({ projectId, materials }).id}`
      },
    ),
    get('/buyer/material/api/getPreOrderBuSn', ({ me, query }) => {
      const { projectId } = existing(query.preOrderSn ?? '')
      return { memberIsEqual: projects.get(projectId)?.ownerId === me.id }
    }),
    get('/buyer/material/api/cancelPreOrder', ({ query }) => {
      preOrders.remove(existing(query.preOrderSn ?? ''))
    }),
  ]
}
