import type { ShowFlatProject } from '#contract/records/project'
import { bus } from '@/core/bus'
import { type Known, useForm } from '@/core/forms/useForm'
import { toast } from '@/core/prompts'
import { modeRoomProjectDetail, modeRoomPublishProject, modeRoomSaveDraft } from '@/services/modeRoomApi'
import { projectDetail } from '@/services/projectApi'
import { useAccount } from '@/session/account'
import { leaveFreely } from '@/session/pages/leaving'
import { parkedForms } from '@/session/pages/parkedForms'
import { router } from '@/session/pages/router'
import { flatLists } from './flatActions'
import type { EditorMode } from './rights'
import { blankFlat, flatRules, formOf, type ShowFlatForm } from './showFlatForm'
import { storeFlat } from './storeFlat'

/** Which pages embed the editor: those of one show flat, or a pane among others. The address book finds back by it. */
export type EditorScene = 'circle' | 'circleLibrary'

/** A form on its way through the address book, with what is known of the flat and the place that it comes back to. */
interface ParkedFlat extends ShowFlatForm {
  read: Known<ShowFlatForm>
  isCircle: boolean
  isCircleLibrary: boolean
  index_type: EditorMode
}

/** The form of a show flat, which waits while its collaborators are picked in the address book. */
export function useFlatForm(flat?: ShowFlatProject, preset?: Partial<ShowFlatForm>, scene?: EditorScene) {
  const isCircle = scene === 'circle'
  const begun: ShowFlatForm = flat ? formOf(flat) : { ...blankFlat, ...preset }
  const form = useForm({
    // Whoever only takes part in a flat doesn't become its designer.
    fields: { ...begun, designer: begun.designer ?? useAccount().userInfo },
    texts: { description: 500 },
    rules: flatRules,
    async save(fields, changes) {
      const designer = fields.designer ?? (await useAccount().ownRecord())
      return storeFlat({ ...fields, designer }, changes, modeRoomPublishProject)
    },
    done: '操作成功',
    stale: [...flatLists, projectDetail, modeRoomProjectDetail],
  })

  /** What was typed is the form's again, and is given up with it. */
  function takeParked() {
    const parked = parkedForms.take<ParkedFlat>('ruleForm_houses', flat ?? { isCircle })
    if (!parked) return
    parkedForms.clear('ruleForm_houses')
    const { read, isCircle: _page, isCircleLibrary: _pane, index_type: _mode, ...typed } = parked
    form.resume(read, typed)
  }
  takeParked()
  bus.on('circleLibraryAddAssistList', takeParked)

  async function pickMembers(mode: EditorMode) {
    if (form.uploading) return toast('warning', '文件还在上传，请稍后再添加协作人员')
    const wayBack = { isCircle, isCircleLibrary: scene === 'circleLibrary', index_type: mode }
    const parked: ParkedFlat = { ...form.fields, ...wayBack, read: form.known() }
    parkedForms.park('ruleForm_houses', parked)
    return leaveFreely(() => router.push({ path: '/chat/contacts', query: { houses: '1' } }))
  }

  /** True when the services have taken it. */
  async function save(otherwise?: Parameters<typeof form.submit>[0]) {
    const refuse = (reason: string) => {
      toast('warning', reason)
      return false
    }
    if (form.fields.name.length > 50) return refuse('项目名称不能超过50个字')
    // What is on its way is missing in no field.
    if (!form.uploading && !(await form.kit?.validate().catch(() => false))) return refuse('请填写完整信息')
    return Boolean(await form.submit(otherwise))
  }
  const saveDraft = () =>
    save({
      save: (fields, changes) =>
        storeFlat(fields, changes, (flat) => modeRoomSaveDraft({ ...flat, designer: undefined })),
    })

  /** Others are about to look at what is stored. */
  const saveTyped = async () => !form.changed || save({ done: '' })

  return { form, pickMembers, save, saveDraft, saveTyped }
}
