import { computed, type Ref, ref, shallowRef } from 'vue'
import type { Project } from '#contract/records/project'
import { answerOf } from '@/core/answers'
import { queryClient } from '@/core/queryClient'
import { idOf } from '@/core/values/ids'
import { getProjectByImGroupId } from '@/services/accountImApi'
import { projectDetail } from '@/services/projectApi'
import { useHandover } from '@/session/pages/handover'
import { isSame, type Talk } from './talk'

type Id = number | string

const detailOf = (projectId: Id) => queryClient.fetchQuery(answerOf(projectDetail, projectId))

/** Most conversations have no project, which is no failure. */
async function projectOf({ targetId }: Talk): Promise<Id | undefined> {
  const answer = await getProjectByImGroupId(targetId).catch(() => undefined)
  return answer?.code === 200 ? (answer.data ?? undefined) : undefined
}

/** The design project that the open conversation talks about. `send` puts its card there. */
export function useProject(talk: Ref<Talk | undefined>, send: (to: Talk, project: Project) => Promise<unknown>) {
  const handover = useHandover()
  const found = shallowRef<{ of: Talk; detail: Project }>()
  /** Of the group that was opened last: its tasks stay at hand in private conversations. */
  const groupProject = ref<number>()

  /** The companion client asked for this chat: the project that is worked on there goes into it, once. */
  async function introduce(to: Talk, projectId: Id) {
    if (!handover.ishuijing) return
    handover.ishuijing = false
    const detail = await detailOf(projectId).catch(() => undefined)
    if (detail) await send(to, detail)
  }

  const known = new Map<string, Id | undefined>()

  /** While nothing is open: finds the projects of conversations that may be opened next. */
  async function lookAhead(talks: Talk[]) {
    for (const one of talks) {
      if (talk.value) return
      if (one.projectId || known.has(one.targetId)) continue
      known.set(one.targetId, undefined)
      known.set(one.targetId, await projectOf(one))
    }
  }

  async function look(opened: Talk) {
    const projectId = opened.projectId ?? known.get(opened.targetId) ?? (await projectOf(opened))
    if (talk.value !== opened) return
    if (opened.conversationType === 3) groupProject.value = projectId === undefined ? undefined : idOf(projectId)
    const detail = projectId === undefined ? undefined : await detailOf(projectId).catch(() => undefined)
    if (talk.value !== opened || !detail) return
    found.value = { of: opened, detail }
    await introduce(opened, detail.id)
  }

  const project = computed(() => (found.value && isSame(found.value.of, talk.value) ? found.value.detail : undefined))
  return { project, groupProject, look, lookAhead, introduce }
}
