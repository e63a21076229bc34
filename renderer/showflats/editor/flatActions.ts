import type { ShowFlatReview } from '#contract/records/project'
import { act, attempts } from '@/core/forms/act'
import { choose } from '@/core/prompts'
import {
  findReviewRecordPage,
  modeRoomDelProject,
  modeRoomDuplicateAsDraft,
  modeRoomGetOwnProjects,
  modeRoomProjectDetail,
  modeRoomRemoveProject,
  reviewNotPass,
  reviewPass,
  submitReview,
} from '@/services/modeRoomApi'
import { modeRoomGetAttendProjects } from '@/services/projectApi'
import { useCurrentProject } from '@/session/currentProject'

/** What happens to a show flat as a whole. Each gives nothing when the flat stayed as it was. */

/** The lists that show what was changed in a show flat. */
export const flatLists = [modeRoomGetOwnProjects, modeRoomGetAttendProjects]

/** Drafts are deleted; anything else is taken off the user's list. */
export async function removeFlat(id: number, isDraft: boolean, ask = '你确定要删除当前项吗') {
  const answer = await act(() => (isDraft ? modeRoomDelProject(id) : modeRoomRemoveProject(id)), {
    ask,
    deletes: true,
    done: isDraft ? '成功删除草稿' : '删除操作成功',
    stale: flatLists,
  })
  if (answer) useCurrentProject().dropProject(id)
  return answer
}

const copying = attempts()
export const copyFlat = (projectId: number) =>
  act(() => modeRoomDuplicateAsDraft({ projectId }), {
    ask: '你确定要复制当前项目吗',
    done: '复制操作成功',
    stale: flatLists,
    attempt: copying(projectId),
  })

export const submitFlat = (id: number, saved: () => Promise<boolean>) =>
  act(async () => ((await saved()) ? submitReview({ modelRoomProductId: id }) : undefined), {
    ask: '你确定要提交审核吗？',
    done: '操作成功',
    stale: [...flatLists, modeRoomProjectDetail],
  })

/**
 * Has the user pass or reject a show flat. Gives the state whose list tells more: what the services refuse has been
 * decided by a colleague meanwhile, and no longer waits there.
 */
export async function reviewFlat({ id }: Pick<ShowFlatReview, 'id'>) {
  const texts = { confirmButtonText: '通过', cancelButtonText: '驳回' }
  const chosen = await choose('请确认是否通过或驳回此内容？', texts)
  if (!chosen) return undefined
  const passes = chosen === 'confirm'
  const answer = await act(() => (passes ? reviewPass({ id }) : reviewNotPass({ id, remark: '' })), {
    done: passes ? '项目已通过' : '项目已驳回',
    stale: [findReviewRecordPage],
  })
  if (!answer) return 0
  return passes ? 2 : 1
}
