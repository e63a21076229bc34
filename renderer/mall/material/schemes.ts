import { openDialog } from '@/components/dialogs/openDialog'
import { makeStale } from '@/core/answers'
import { type act, attempts } from '@/core/forms/act'
import { toast } from '@/core/prompts'
import { CalledOff, NoAnswer } from '@/core/response'
import { addProjectPlan, getUserProjectGroup } from '@/services/buyerMallApi'
import { addProjectRunning } from '@/services/modeRoomApi'
import { getOwnProjectsPage, getProjectPlan } from '@/services/projectApi'
import { useCurrentProject } from '@/session/currentProject'
import { useHandover } from '@/session/pages/handover'
import { markPlace } from '@/session/pages/markPlace'
import { router } from '@/session/pages/router'
import { useWorkMenu } from '@/session/workMenu'
import CheckedQuestion from './CheckedQuestion.vue'
import type { Material } from './useMaterial'

const modelOf = ({ model }: Material) => ({ className: model.class, classId: model.id })

/** The goods may be left and opened again meanwhile. */
const creating = attempts()

/** Begins a project with a design scheme, and shows it among the user's. */
export async function createProject(material: Material, create: typeof act) {
  const isHere = markPlace()
  const { thumbnail: image, goodsName } = material.sku
  const begin = () =>
    addProjectRunning({ ...modelOf(material), image, goodsName })
      .catch((failure: Error) => {
        if (failure instanceof NoAnswer || failure instanceof CalledOff) throw failure
        return { code: 0, message: `错误信息：${failure.message} 请检查是否打开绘境软件` }
      })
      .finally(() => void makeStale(getUserProjectGroup, getOwnProjectsPage))
  if (!(await create(begin, { done: '创建成功', attempt: creating(material.model.id ?? 0) }))) return
  const { projectPage } = useWorkMenu()
  if (projectPage && isHere()) await router.push(projectPage)
}

/** Puts a design scheme beside the current project, as one to refer to. */
export async function addReference(material: Material, add: typeof act) {
  const handover = useHandover()
  const current = useCurrentProject()
  const isKnown = await current.knowCurrentProject().then(
    () => true,
    () => false,
  )
  // What went wrong has been told.
  if (!isKnown) return
  if (!current.dpro_id) {
    toast('warning', '请先选择项目')
    return
  }
  const agreed =
    handover.tips ||
    (await openDialog(CheckedQuestion, {
      type: 'info',
      lines: ['正在添加方案到项目的参考方案，是否确认添加，添加后可在 已选项目 - 参考方案 打开使用。'],
      remember: '不再提示',
      remembered: handover.setTips,
      width: '30%',
    }))
  if (!agreed) return
  const plan = {
    ...modelOf(material),
    projectId: current.dpro_info?.id,
    image: material.pictures[0] ?? material.sku.thumbnail,
    goodsName: material.sku.goodsName,
  }
  await add(() => addProjectPlan(plan), { done: '操作成功', stale: [getProjectPlan] })
}
