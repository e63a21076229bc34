import { fileLists } from '#contract/records/project'
import { regionsFor } from '@/components/regions/regions'
import type { Changes } from '@/core/forms/merging'
import { type Known, useForm } from '@/core/forms/useForm'
import { pick } from '@/core/values/pick'
import { toast } from '@/core/prompts'
import { found } from '@/core/request'
import { type ApiResponse, isSuccess } from '@/core/response'
import {
  projectDetail,
  publishProject,
  readHomeFlagPc,
  saveDraft,
  updateProjectAssists,
  updateProjectAttachments,
  updateProjectSelf,
} from '@/services/projectApi'
import { useAccount } from '@/session/account'
import { useCompanion } from '@/session/companion'
import { changeProject, projectLists } from '../changeProject'
import type { ProjectDetailRecord } from '../detailsData'
import { addressAfter } from '../editor/projectToSave'
import { ifStillSo } from '../projectActions'
import { blankProject, type EditedProject, editedProject, savedFields } from './editedProject'
import type { WorkspaceKind } from './kinds'

/** What the editor begins with: a project that stands, or something that was already begun. */
export interface Beginning {
  id?: number
  project?: EditedProject
  /** What is known of it, when it was parked with changes. */
  read?: Known<EditedProject>
}

type Wish = 'publish' | 'draft' | 'update'

/** The form of a project with all that belongs to it. */
export function useProjectEditor(
  kind: WorkspaceKind,
  { project: begun, id = begun?.id ?? 0, read: parked }: Beginning,
) {
  const account = useAccount()
  const companion = useCompanion()
  let start = begun

  const form = useForm({
    fields: blankProject,
    texts: { description: 500 },
    rules: { name: { required: true, message: '请输入' } },
    async load() {
      const project = start ?? editedProject(await found(projectDetail(id)))
      start = undefined
      // The lists mark a project whose client's page nobody has seen yet.
      if (project.coDProjectHome) readHomeFlagPc(project.coDProjectHome.id).catch(() => undefined)
      // Whoever begins a project designs it.
      return project.id ? project : { ...project, designer: project.designer ?? account.userInfo }
    },
    save: saveAs('update'),
    done: '操作成功',
    stale: [projectDetail, ...projectLists],
  })
  // What waited for its members isn't saved yet. After `resume`, what the form has begun to read comes too late.
  if (parked) form.resume(parked, { ...begun })

  /** The wish travels with its press: another button may be pressed while the fields are still being checked. */
  function saveAs(wish: Wish) {
    return async (project: EditedProject, changes: Changes<EditedProject>): Promise<ApiResponse | undefined> => {
      if (!project.assistList.length) {
        toast('error', '请选择云助理')
        return undefined
      }
      if (project.id) return saveWhole(project.id, changes, wish)
      const whole = await sent({ ...project, designer: project.designer ?? (await account.ownRecord()) })
      return wish === 'draft' ? saveDraft(whole) : publishProject(whole)
    }
  }

  async function sent(project: EditedProject, latest?: ProjectDetailRecord) {
    const { createUser, lxuUid, projectProperty, purchasePredictTime, ...rest } = savedFields(
      project,
      addressAfter(project, latest, await regionsFor(project.city)),
      companion.vnVersion,
    )
    // Who doesn't see them begins no project with them.
    return kind.plain && !project.id ? rest : { ...rest, createUser, lxuUid, projectProperty, purchasePredictTime }
  }

  /** Fields, files and members have operations of their own. */
  function saveWhole(id: number, changes: Changes<EditedProject>, wish: Wish) {
    async function store(latest: ProjectDetailRecord) {
      const whole = await sent(changes.onto(editedProject(latest)), latest)
      const { projectAssistsIds } = whole
      const steps: (() => Promise<ApiResponse | undefined>)[] = [
        () => (wish === 'publish' ? publishProject(whole) : updateProjectSelf(whole)),
        () => updateProjectAttachments(pick(whole, ['id', ...fileLists])),
        () => updateProjectAssists({ id, projectAssistsIds, status: 1 }),
      ]
      let answer: ApiResponse | undefined
      for (const step of steps) {
        answer = await step()
        if (!answer || !isSuccess(answer)) break
      }
      return answer
    }
    return wish === 'publish' ? ifStillSo({ id, status: form.stored.status }, store) : changeProject(id, store)
  }

  /** True when the services have taken it. */
  async function save(as: Wish) {
    if (!kind.plain && form.fields.projectProperty.length > 20) {
      toast('warning', '项目楼盘名称不能超过20个字')
      return false
    }
    if (!(await form.submit({ save: saveAs(as) }))) {
      // A part of it may be stored all the same, by a call without an answer, too, or a colleague was quicker.
      if (form.fields.id) await form.refresh()
      return false
    }
    // What is new or published now gives way to its list.
    if (form.fields.id && as !== 'publish') await form.load()
    return true
  }

  return { form, save }
}
