import * as v from 'valibot'
import type { ProjectFile } from '#contract/records/project'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { post } from '../../http/routes'
import { filled, id, maybe, none, text } from '../../http/shapes'
import type { Collection } from '../../store/collection'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import type { ShowFlatRecord } from '../showflats/records'
import { isMember } from './owned'
import { makeProject } from './projectForm'
import { lastProjectId, type ProjectRecord } from './records'

const dmClass = v.picklist(['mod', 'mat', 'group', 'project'])
const material = v.object({
  codProjectId: id,
  dmId: text,
  dmClass,
  dmUrl: text,
  dmName: text,
  mqClassificationId: none(id),
})
type Taken = v.InferOutput<typeof material>
const scheme = v.object({ classId: id, className: text, image: maybe(text), goodsName: filled })

/** Materials and schemes of the libraries, taken into a project. */
export default function projectMaterials(world: World) {
  const { projects, showFlats } = world

  function takeInto<R extends ProjectRecord | ShowFlatRecord>(kept: Collection<R>, me: User, taken: Taken) {
    const { codProjectId, dmName: name, dmUrl: url, ...model } = taken
    const { dmId, dmClass } = model
    const project = allowed(kept.get(codProjectId), { what: '项目', by: isMember(me) })
    const isThere = project.materialList.some((file) => String(file.dmId) === dmId && file.dmClass === dmClass)
    if (isThere) refuse('该素材已在项目中')
    const materialList: ProjectFile[] = [...project.materialList, { name, url, type: 0, ...model }]
    kept.change(project, { materialList, updateTime: timeText() } as Partial<R>)
  }
  const take = (me: User, taken: Taken) =>
    taken.codProjectId > lastProjectId ? takeInto(showFlats, me, taken) : takeInto(projects, me, taken)

  return [
    post('/codesign/project/addDesignMaterial', material, ({ me, body }) => take(me, body)),
    post('/codesign/project/modeRoomProject/addDesignMaterial', material, ({ me, body }) => take(me, body)),
    post('/codesign/project/addProjectRunning', scheme, ({ me, body }) => {
      makeProject(world, me.id, { name: body.goodsName, coverImageUrl: body.image ?? '', status: 1 })
    }),
    post('/codesign/project/addProjectPlan', v.object({ ...scheme.entries, projectId: id }), ({ me, body }) => {
      const parent = allowed(projects.get(body.projectId), { what: '项目', by: isMember(me) })
      const schemes = projects.where(({ parentId }) => parentId === parent.id)
      const last = Math.max(0, ...schemes.map(({ code }) => Number(code.split('-').at(-1))))
      makeProject(world, parent.ownerId, {
        name: body.goodsName,
        coverImageUrl: body.image ?? '',
        status: 1,
        parentId: parent.id,
        code: `${parent.code}-${last + 1}`,
      })
    }),
  ]
}
