/*
 * Turns chosen rows of a project's bill into a demand, through one route for the platform's
 * suppliers and one for those nearby. Each route first checks that the categories suit it, then
 * hands over to ask, which checks the caller, project, address and rows before it adds a demand,
 * its child demand and one line per need. The nearby route also adds a share that points to the
 * child demand and answers with its id. A further route runs the category check alone, so that a
 * choice can be tested before it is released.
 */
import * as v from 'valibot'
import type { QuoteType } from '#contract/records/quote'
import { allowed, only } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, ids, maybe, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { projectOf } from '../projects/owned'
import { runningDemand } from './needs'
import { tellHandlers } from './news'
import type { ChildDemand, Need } from './records'

/**
 * In milliseconds. The time allowed is given in days, so 3 becomes 259,200,000.
 */
const day = 86_400_000

const release = v.looseObject({ projectId: id, materialsIds: ids, addressId: id })
const shared = v.looseObject({
  efficaciousTime: number,
  number,
  quoteType: id,
  addRequestList: v.array(
    v.looseObject({ tagId: text, tagName: text, categoryId: text, categoryName: text, quoteType: maybe(id) }),
  ),
})

/** Asks suppliers for what a project needs. */
export default function releases(world: World) {
  const { needs, addresses, demands, childDemands, demandLines, dictionary, orgs, shares } = world

  /** Design and construction are asked for by themselves; all others are products. */
  function localType(chosen: Need[]): QuoteType {
    // 0 marks a row without a category. A sofa and a design give [2, 3], which is refused below as
    // a mixture; two sofas give [2, 2] and so type 2.
    const types = chosen.map(({ productCategory }) =>
      productCategory === 'LOCAL_DESIGNE' ? 3 : productCategory === 'LOCAL_SHIGONG' ? 4 : productCategory ? 2 : 0,
    )
    // An empty choice has no first type and gets the same refusal as a missing category. The
    // search for 0 is still needed for lists such as [2, 0], whose first row is fine.
    const [type] = types
    if (!type || types.includes(0)) return refuse('当前选择的物料当中存在未选择品类的数据')
    return new Set(types).size === 1 ? type : refuse('设计、施工与产品类需求请分开发布')
  }

  const isLocal = ({ productCategory }: Need) =>
    Boolean(dictionary.find(({ code, value }) => code === 'LOCAL_CATEGORY' && value === productCategory))

  function ask(
    me: User,
    body: v.InferOutput<typeof release>,
    asked: Pick<ChildDemand, 'type' | 'quoteType'>,
    days: number,
  ) {
    only(me, 'SMALL_ADMIN')
    const project = projectOf(world, body.projectId, me)
    const address = allowed(addresses.get(body.addressId), { what: '收货地址', by: ({ userId }) => userId === me.id })
    // Ids of other projects drop out here, and an id sent twice still gives one row, because the
    // needs are filtered and not the ids.
    const chosen = needs.where(({ id, projectId }) => projectId === project.id && body.materialsIds.includes(id))
    if (!chosen.length) refuse('请选择物料')
    if (chosen.some((need) => runningDemand(world, need))) refuse('存在正在询价的物料，请取消勾选再发布')
    const handler = orgs.find(({ type }) => type === (asked.type === 1 ? 'HY_PARTNER_STORE' : 'PROCURE_STORE'))
    const demand = demands.add({ projectId: project.id, source: 2, userId: me.id, address, createTime: timeText() })
    // The code ends in the demand's id, padded to four digits: 37 becomes 0037, while 12345 stays
    // whole. Without a handler of the wanted type, orgId is 0.
    const child = childDemands.add({
      ...asked,
      demandId: demand.id,
      code: `XQ${timeText().slice(0, 10).replaceAll('-', '')}${String(demand.id).padStart(4, '0')}`,
      orgId: handler?.id ?? 0,
      needIds: chosen.map((need) => need.id),
      createdAt: Date.now(),
      endsAt: Date.now() + days * day,
      ended: false,
      answered: false,
    })
    for (const need of chosen) demandLines.add({ childDemandId: child.id, needId: need.id })
    tellHandlers(world, child)
    return child
  }

  return [
    get('/api/front/project/demand/rel/checkLocalMaterials', (call) => {
      const chosen = call.list('materialsIds').flatMap((needId) => needs.get(Number(needId)) ?? [])
      return localType(chosen)
    }),
    post(
      '/api/front/project/demand/rel/pcReleaseDemand',
      v.object({ ...release.entries, efficaciousTime: number }),
      ({ me, body }) => {
        const chosen = needs.where((need) => body.materialsIds.includes(need.id))
        // An empty choice passes this test, and ask refuses it afterwards.
        if (chosen.some((need) => !need.productCategory || isLocal(need))) refuse('请选择平台询价类的产品')
        ask(me, body, { type: 1, quoteType: 1 }, body.efficaciousTime)
      },
    ),
    post(
      '/api/front/project/demand/rel/pcLocalReleaseDemand',
      v.looseObject({ pcReleaseDemandRequest: release, shareRecordAddRequest: shared }),
      ({ me, body: { pcReleaseDemandRequest: asked, shareRecordAddRequest: terms } }) => {
        const quoteType = localType(needs.where((need) => asked.materialsIds.includes(need.id)))
        const child = ask(me, asked, { type: 2, quoteType }, terms.efficaciousTime)
        // Needs the child demand first: the link takes its id, and both its times come from the
        // child's own stamps, so link and demand run out together.
        const share = shares.add({
          shareType: 2,
          quoteType,
          userId: me.id,
          orgId: me.orgId,
          efficaciousTime: terms.efficaciousTime,
          startTime: timeText(new Date(child.createdAt)),
          endTime: timeText(new Date(child.endsAt)),
          number: terms.number,
          childDemandId: child.id,
          shareBusinessRelList: terms.addRequestList,
        })
        return share.id
      },
    ),
  ]
}
