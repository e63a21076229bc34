import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { found, refuse, Said } from '../../http/answers'
import { del, get, post, put } from '../../http/routes'
import { id, ids, nothing, number } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { sharedAssistants } from '../account/roles'
import { showFlatView } from '../showflats/views'
import { isOwner, isMember, listKey, removeProject } from './owned'
import { formFields, makeProject, projectFiles, projectForm, type ProjectForm, savedProject } from './projectForm'
import type { ProjectRecord } from './records'
import { projectView } from './views'

/** The life of a design project: made or drafted, changed, delivered, copied, closed, deleted. */
export default function projects(world: World) {
  const { projects, users } = world
  const existing = (id: number) => found(projects.get(id), '项目')
  const view = (record: ProjectRecord) => projectView(world, record)

  const owned = (id: number, me: User) => allowed(projects.get(id), { what: '项目', by: isOwner(me) })
  const joined = (id: number, me: User) => allowed(projects.get(id), { what: '项目', by: isMember(me) })

  const change = (project: ProjectRecord, changes: Partial<ProjectRecord>) =>
    projects.change(project, { ...changes, updateTime: timeText() })

  const add = (owner: number, record: Partial<ProjectRecord>) => makeProject(world, owner, record)

  /** The operation decides the status, whatever the form says. */
  function save(me: User, form: ProjectForm, status: number) {
    if (!form.name) refuse('请输入项目名称')
    if (form.id) return change(joined(form.id, me), { ...savedProject(form), status })
    const fields = { ...formFields(form), status }
    if (!form.deliveredUid) return add(me.id, fields)
    const receiver = found(users.get(form.deliveredUid), '被交付人')
    const { originallyProjectId } = form
    return add(receiver.id, {
      ...fields,
      deliveryStatus: 0,
      makerId: me.id,
      originallyProjectId: originallyProjectId ?? undefined,
    })
  }

  return [
    // Show flats have ids above the projects', and the same details.
    get('/codesign/project/projectDetail/:id', (call) => {
      const flat = world.showFlats.get(call.id())
      return flat ? showFlatView(world, flat) : view(existing(call.id()))
    }),
    post('/codesign/project/publishProject', projectForm, ({ me, body }) =>
      view(save(me, body, body.type === 11 ? 4 : 1)),
    ),
    post('/codesign/project/saveDraft', projectForm, ({ me, body }) => view(save(me, body, 0))),
    post('/codesign/project/updateProjectSelf', projectForm, ({ me, body }) =>
      view(change(joined(body.id ?? 0, me), savedProject(body))),
    ),
    post('/codesign/project/updateProjectAttachments', projectFiles, ({ me, body }) => {
      const { id, materialList, attachmentList, picList } = body
      const files = { materialList: materialList ?? [], attachmentList: attachmentList ?? [], picList: picList ?? [] }
      change(joined(id, me), files)
    }),
    post('/codesign/project/updateProjectAssists', v.object({ id, projectAssistsIds: ids }), ({ me, body }) => {
      change(joined(body.id, me), { assistIds: [...new Set(body.projectAssistsIds)] })
    }),
    post('/codesign/project/complete/:id', nothing, (call) => {
      change(owned(call.id(), call.me), { status: 2 })
    }),
    post('/codesign/project/del/:id', nothing, (call) => removeProject(world, owned(call.id(), call.me))),
    post('/codesign/project/remove/:id', nothing, (call) => {
      const project = joined(call.id(), call.me)
      // A collaborator only leaves the project.
      if (project.ownerId === call.me.id) removeProject(world, project)
      else change(project, { assistIds: project.assistIds.filter((id) => id !== call.me.id) })
    }),
    post('/codesign/project/duplicateAsDraft/:id', nothing, (call) => {
      const {
        id: _,
        code: _code,
        deliveryStatus: _delivery,
        makerId: _maker,
        coDProjectHome: _home,
        ...copied
      } = joined(call.id(), call.me)
      const version = call.query.version || copied.version
      return view(add(call.me.id, { ...copied, name: `${copied.name}-副本`, status: 0, version }))
    }),

    get('/codesign/project/topProject/:id', (call) => {
      const list = listKey(call.me.id, existing(call.id()).ownerId === call.me.id ? 1 : 2)
      const highest = Math.max(0, ...projects.all().map(({ order }) => order[list] ?? 0))
      const project = joined(call.id(), call.me)
      projects.change(project, { order: { ...project.order, [list]: highest + 1 } })
      return new Said('置顶成功')
    }),
    put('/codesign/project/updateProjectSort', nothing, (call) => {
      const id = call.id('parentProjectId')
      const place = { [listKey(call.me.id, call.id('type'))]: v.parse(number, call.query.sort) }
      const flat = world.showFlats.get(id)
      if (flat && isMember(call.me)(flat)) {
        world.showFlats.change(flat, { order: { ...flat.order, ...place } })
        return
      }
      const project = joined(id, call.me)
      projects.change(project, { order: { ...project.order, ...place } })
    }),

    post(
      '/codesign/deliveryProject/updateDeliveryProjectDeliveryStatus',
      v.object({ projectId: id }),
      ({ me, body }) => {
        const isWaiting = ({ makerId, deliveryStatus }: ProjectRecord) => makerId === me.id && deliveryStatus === 0
        const project = allowed(projects.get(body.projectId), { what: '项目', by: isWaiting })
        const assistIds = project.assistIds.filter((id) => sharedAssistants.includes(id))
        const { id: _, code: _code, ...copied } = project
        add(me.id, {
          ...copied,
          deliveryStatus: 2,
          originallyProjectId: project.id,
          originallyDeliveryLxuId: project.ownerId,
        })
        change(project, { deliveryStatus: 1, assistIds })
      },
    ),

    get('/codesign/project/getProjectPlan', (call) =>
      projects.where(({ parentId }) => parentId === call.id('parentProjectId')).map(view),
    ),
    del('/codesign/project/deleteProjectPlan', nothing, (call) => {
      const plan = existing(call.id('childProjectId'))
      joined(plan.parentId ?? 0, call.me)
      removeProject(world, plan)
    }),
    get(
      '/codesign/project/c/getProjectHome/:id',
      (call) => projects.get(call.id())?.coDProjectHome ?? refuse('查无此项目'),
    ),
    get('/codesign/project/c/readHomeFlagPc/:id', (call) => {
      const project = found(
        projects.find(({ coDProjectHome }) => coDProjectHome?.id === call.id()),
        '项目主页',
      )
      const { coDProjectHome: home } = project
      if (home && isMember(call.me)(project))
        projects.change(project, { coDProjectHome: { ...home, readFlagPc: true } })
    }),
  ]
}
