import type { Project } from '#contract/records/project'
import { makeStale } from '@/core/answers'
import { type Act, act, attempts } from '@/core/forms/act'
import { inTurn } from '@/core/forms/inTurn'
import { platform } from '@/core/platform'
import type { ApiResponse } from '@/core/response'
import {
  completeProject,
  deleteProjectPlan,
  delProject,
  duplicateAsDraft,
  projectDetail,
  publishProject,
  removeProject,
  updateDeliveryProjectDeliveryStatus,
} from '@/services/projectApi'
import { useCurrentProject } from '@/session/currentProject'
import { changeProject, projectLists } from './changeProject'
import type { ProjectDetailRecord } from './detailsData'
import { savedProject } from './editor/projectForm'
import { isScheme } from './isScheme'

/**
 * What happens to a project as a whole, after whatever is being saved of it. Each asks first, and gives nothing when the
 * project stayed as it was.
 */

const done = '操作成功'

/** Lists and page are drawn anew behind what the user does next, whatever became of the change. */
function change<T>(call: () => Promise<ApiResponse<T> | undefined>, texts: Act) {
  const stale = texts.deletes ? projectLists : [...projectLists, projectDetail]
  return act(() => call().finally(() => void makeStale(...stale)), texts)
}

type Listed = Pick<Project, 'id' | 'code' | 'status'>

/** Whoever decided on a draft has decided nothing about the project that somebody made of it meanwhile. */
export const ifStillSo = <T>(
  { id, status }: Pick<Project, 'id' | 'status'>,
  then: (latest: ProjectDetailRecord) => Promise<ApiResponse<T> | undefined>,
) =>
  changeProject<T>(id, async (latest) => {
    if (latest.status === status) return then(latest)
    void makeStale(projectDetail)
    return { code: 409, message: '项目状态已改变，请查看后再操作' }
  })

const copying = attempts()
export const copyProject = (projectId: number, texts: { ask?: string; declined?: string } = {}) =>
  change(() => inTurn(projectId, () => duplicateAsDraft({ projectId })), {
    ask: '你确定要复制吗',
    done,
    attempt: copying(projectId),
    ...texts,
  })

const upgrading = attempts()
/** Scenes of a newer version of the companion client want a project of their own. */
export const upgradeProject = (projectId: number, version: string) =>
  change(() => inTurn(projectId, () => duplicateAsDraft({ projectId, version })), {
    ask: '升级后将创建1.1版本项目副本，是否确认升级?',
    done,
    failed: '操作失败',
    attempt: upgrading(projectId),
  })

export const publishDraft = (draft: Project) =>
  change(() => ifStillSo(draft, (latest) => publishProject({ ...latest, ...savedProject(latest), status: 1 })), {
    ask: '你确定要发布当前草稿吗',
    declined: '已取消发布',
    done: '发布成功',
  })

export const deleteProject = (project: Listed) =>
  remove(
    project,
    {
      ask: project.status === 0 ? '你确定要删除当前草稿吗' : '你确定要删除当前项吗',
      declined: '已取消删除',
      done,
    },
    { isGone: project.status === 0 },
  )

/** The same where closed projects go at once. In a plain list none is a reference scheme, and nobody is told of a "no". */
export const removeListed = (project: Listed, { plain }: { plain?: boolean }) =>
  remove(
    project,
    { ask: '你确定要删除当前项吗', declined: plain ? undefined : '已取消删除', done },
    { isGone: project.status !== 1, plain },
  )

async function remove({ id, code, status }: Listed, texts: Act, { isGone = false, plain = false }) {
  const isPlan = !plain && isScheme({ code })
  const removal = (): Promise<ApiResponse | undefined> => {
    if (isGone) return delProject({ projectId: id })
    return isPlan ? deleteProjectPlan(id) : removeProject({ projectId: id })
  }
  // The state of a reference scheme says nothing.
  const answer = await change(() => (isPlan ? inTurn(id, removal) : ifStillSo({ id, status }, removal)), {
    ...texts,
    deletes: true,
  })
  if (answer) useCurrentProject().dropProject(id)
  return answer
}

export const closeProject = (projectId: number, declined?: string) =>
  change(() => inTurn(projectId, () => completeProject({ projectId })), {
    ask: '你确定要申请结案吗',
    declined,
    done,
  })

/** Hands a project over to whom it was made for. */
export const deliverProject = (projectId: number, receiver: string) =>
  change(
    () =>
      inTurn(projectId, () =>
        updateDeliveryProjectDeliveryStatus({ projectId, projectAssistsIds: [platform().commonAssistant] }),
      ),
    {
      ask: [
        '请保存并退出绘境方案后再交付',
        '是否确认交付',
        `接收方：${receiver}`,
        '交付后将同步复制项目到“已交付(副本)”中',
        '同时将移除所有协作成员',
      ],
      declined: '已取消交付',
      done,
    },
  )
