/*
 * Adds materials to a project's bill and corrects those that are there, with one set of field
 * rules for both. Adding takes a right to the project, whereas correcting is also open to those
 * whom a demand asks for the material. A correction writes the whole record anew under its id, so
 * whatever users can't send has to be carried over by hand.
 */
import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { post } from '../../http/routes'
import { filled, id, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { isMember, projectOf } from '../projects/owned'
import { concerns, needView } from './needs'
import type { Need } from './records'

const words = none(text)
/**
 * May be left out, but not fall below 0.
 */
const amount = none(v.pipe(number, v.minValue(0)))
const written = {
  productCategory: filled,
  productDemand: filled,
  productName: filled,
  price: amount,
  purchaseQuantity: amount,
  quantity: amount,
  unit: words,
  materials: words,
  imgUrl: words,
  space: words,
  brand: words,
  attr: words,
  length: amount,
  width: amount,
  height: amount,
  remark: words,
}

/** Materials that users add to a bill, or correct there and in the demands that they were asked for in. */
export default function materials(world: World) {
  const { needs, projects, demandLines, childDemands } = world

  /** Those who work on the project, and those who are asked for the material. */
  const mayCorrect = (me: User) => (need: Need) => {
    const project = projects.get(need.projectId)
    // Goes from the material to its lines and on to their child demands. One demand that concerns
    // the caller is enough, even without a part in the project.
    const asked = demandLines
      .where(({ needId }) => needId === need.id)
      .flatMap(({ childDemandId }) => childDemands.get(childDemandId) ?? [])
    return (project && isMember(me)(project)) || asked.some(concerns(world, me))
  }

  return [
    post('/api/front/project/materials/addMaterials', v.object({ ...written, projectId: id }), (call) => {
      const { id: projectId } = projectOf(world, call.body.projectId, call.me)
      needs.add({ ...call.body, projectId, assistGroup: '', vrDeleteFlag: null, productIds: [] })
    }),
    post('/api/front/project/materials/updateMaterials', v.object({ ...written, id }), (call) => {
      const { id, ...sent } = call.body
      const need = allowed(needs.get(id), { what: '物料', by: mayCorrect(call.me) })
      // Compared first, so the quotes are only counted when the category really changes.
      if (sent.productCategory !== need.productCategory && needView(world, need).productNumber)
        refuse('该物料已有报价，不能修改品类')
      // Fields missing from this list would be lost, as the old record is replaced. A new one on
      // `Need` that users don't send belongs here too.
      const { projectId, vrUuid, vrDeleteFlag, assistGroup, productIds } = need
      // The scenes say how large their objects are.
      const { length, width, height } = vrUuid ? need : sent
      needs.add({ ...sent, id, projectId, vrUuid, vrDeleteFlag, assistGroup, productIds, length, width, height })
    }),
  ]
}
