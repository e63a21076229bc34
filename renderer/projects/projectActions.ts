import type { Project } from '#contract/records/project'
import { type Act, act } from '@/core/forms/act'
import { platform } from '@/core/platform'
import {
  completeProject,
  deleteProjectPlan,
  delProject,
  duplicateAsDraft,
  publishProject,
  removeProject,
  updateDeliveryProjectDeliveryStatus,
} from '@/services/projectApi'
import { useCurrentProject } from '@/session/currentProject'
import { isScheme } from './isScheme'

/** What happens to a project as a whole. Each asks first, and gives nothing when the project stayed as it was. */

const done = '操作成功'

export const copyProject = (projectId: number, texts: { ask?: string; declined?: string } = {}) =>
  act(() => duplicateAsDraft({ projectId }), { ask: '你确定要复制吗', done, ...texts })

export function publishDraft(draft: Project) {
  const projectAssistsIds = draft.assistList.map(({ lxuUid }) => lxuUid)
  return act(() => publishProject({ ...draft, projectAssistsIds, status: 1 }), {
    ask: '你确定要发布当前草稿吗',
    declined: '已取消发布',
    done: '发布成功',
  })
}

export const deleteProject = (project: Project) =>
  remove(project, {
    ask: project.status === 0 ? '你确定要删除当前草稿吗' : '你确定要删除当前项吗',
    declined: '已取消删除',
    done,
  })

/** The same where closed projects go at once. In a plain list none is a reference scheme, and nobody is told of a "no". */
export const removeListed = ({ id, code, status }: Listed, { plain }: { plain?: boolean }) =>
  remove(
    { id, code, status: status === 1 ? status : 0 },
    { ask: '你确定要删除当前项吗', declined: plain ? undefined : '已取消删除', done },
    plain,
  )

type Listed = Pick<Project, 'id' | 'code' | 'status'>

async function remove(project: Listed, texts: Act, plain?: boolean) {
  const answer = await act<unknown>(() => removal(project, plain), { ...texts, deletes: true })
  if (answer) useCurrentProject().dropProject(project.id)
  return answer
}

function removal({ id, code, status }: Listed, plain = false) {
  if (status === 0) return delProject({ projectId: id })
  return !plain && isScheme({ code }) ? deleteProjectPlan(id) : removeProject({ projectId: id })
}

export const closeProject = (projectId: number, declined?: string) =>
  act(() => completeProject({ projectId }), { ask: '你确定要申请结案吗', declined, done })

/** Hands a project over to whom it was made for. */
export const deliverProject = (projectId: number, receiver: string) =>
  act(() => updateDeliveryProjectDeliveryStatus({ projectId, projectAssistsIds: [platform().commonAssistant] }), {
    ask: [
      '请保存并退出绘境方案后再交付',
      '是否确认交付',
      `接收方：${receiver}`,
      '交付后将同步复制项目到“已交付(副本)”中',
      '同时将移除所有协作成员',
    ],
    declined: '已取消交付',
    done,
  })
