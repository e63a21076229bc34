import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { found } from '../../http/answers'
import { get, post } from '../../http/routes'
import { id, ids, none, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { isMember, projectOf } from '../projects/owned'
import { projectSeenBy } from '../projects/overseenProjects'
import { concerns, needView, runningDemand } from './needs'
import type { Need } from './records'
import { answerDemands } from './quotes/suppliers'

export const billFilter = v.looseObject({
  projectId: id,
  childDemandId: none(id),
  space: none(text),
  assistGroup: none(text),
  productCategory: none(text),
  productName: none(text),
})

const exactly = ['space', 'assistGroup', 'productCategory'] as const

/** Rows of a bill, for those who may see the project; those of one demand for whoever it concerns. */
export function needsMatching(world: World, filter: v.InferOutput<typeof billFilter>, me: User) {
  const { projectId, childDemandId, productName } = filter
  const demand = childDemandId
    ? allowed(world.childDemands.get(childDemandId), { what: '需求', by: concerns(world, me) })
    : undefined
  if (!demand) projectSeenBy(world, me, projectId)
  const found = world.needs.where(
    (need) =>
      need.projectId === projectId &&
      (!demand || demand.needIds.includes(need.id)) &&
      mentions(productName, need.productName) &&
      exactly.every((name) => !filter[name] || need[name] === filter[name]),
  )
  const [added, fromScenes] = [found.filter(isAdded), found.filter((need) => !isAdded(need))]
  return [...added.toReversed(), ...fromScenes]
}

/** By hand: what was added last stands first. */
const isAdded = ({ vrDeleteFlag }: Need) => vrDeleteFlag === null

/** Names end with what the thing is, perhaps with a number behind it. */
const kindIn = (name = '') => name.match(/\p{Script=Han}{2}(?!.*\p{Script=Han})/u)?.[0]

/** Bills of materials: what projects need, drawn from their scenes or added by hand. */
export default function bill(world: World) {
  const { needs, products, demandLines } = world
  const view = (need: Need) => needView(world, need)
  const of = (project: number) => needs.where(({ projectId }) => projectId === project)

  /** The scenes hold what the project has taken from the libraries. */
  function drawFromScenes(projectId: number, materials: { dmId?: number | string; name: string; url: string }[]) {
    const known = new Set(of(projectId).map(({ vrUuid }) => vrUuid))
    for (const { dmId, name, url } of materials) {
      if (!dmId || known.has(String(dmId))) continue
      needs.add({
        projectId,
        space: '客厅',
        assistGroup: '软装组',
        imgUrl: url,
        productName: name,
        purchaseQuantity: 1,
        quantity: 1,
        unit: '件',
        vrUuid: String(dmId),
        vrDeleteFlag: false,
        productIds: [],
      })
    }
  }

  return [
    get('/api/front/project/materials/refreshVRMaterials/:projectId', (call) => {
      const project = projectSeenBy(world, call.me, call.id('projectId'))
      if (isMember(call.me)(project)) drawFromScenes(project.id, project.materialList)
      const named = (name: 'space' | 'assistGroup') => [...new Set(of(project.id).map((need) => need[name]))]
      return { spaceList: named('space').filter(Boolean), assistGroupList: named('assistGroup').filter(Boolean) }
    }),
    post('/api/front/project/materials/getProjectMaterialsPage', billFilter, (call) => {
      answerDemands(world)
      const { childDemandId } = call.body
      const lineOf = ({ id }: Need) =>
        demandLines.find((line) => line.needId === id && line.childDemandId === childDemandId)?.id
      return call.page(needsMatching(world, call.body, call.me), (need) => ({
        ...view(need),
        childDemandMaterialsRel: childDemandId && lineOf(need),
      }))
    }),
    get('/api/front/project/materials/getProjectMaterialsDetail/:id', (call) => {
      const need = found(needs.get(call.id()), '物料')
      const isAskedOf = world.childDemands
        .where(({ needIds }) => needIds.includes(need.id))
        .some(concerns(world, call.me))
      if (!isAskedOf) projectSeenBy(world, call.me, need.projectId)
      return view(need)
    }),
    post(
      '/api/front/project/materials/getMaterialBindChildDemand',
      v.object({ projectId: id, materialsIds: ids }),
      ({ me, body }) => {
        const project = projectOf(world, body.projectId, me)
        return of(project.id).flatMap((need) =>
          body.materialsIds.includes(need.id) ? (runningDemand(world, need)?.id ?? []) : [],
        )
      },
    ),
    /** Finds products of the mall for everything that has none. */
    get('/api/front/project/materials/insertStoreAlterPrice/:projectId', (call) => {
      const project = projectOf(world, call.id('projectId'), call.me)
      for (const need of of(project.id)) {
        const kind = kindIn(need.productName)
        if (need.productIds.length || !kind) continue
        const alike = products.where(({ storeName }) => storeName.includes(kind))
        if (alike.length) needs.change(need, { productIds: alike.slice(0, 5).map((product) => product.id) })
      }
    }),
  ]
}
