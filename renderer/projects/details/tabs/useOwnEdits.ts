import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { act } from '@/core/forms/act'
import { type ApiResponse, isSuccess } from '@/core/response'
import { projectDetail } from '@/services/projectApi'
import { changeProject } from '../../changeProject'
import type { ProjectDetailRecord } from '../../detailsData'

/** Gives the project with the change. It may be made again to a project that has it already. */
type Change = (project: ProjectDetailRecord) => ProjectDetailRecord
interface Edit {
  change: Change
  adds: boolean
  isStored?: boolean
}
const changed = (project: ProjectDetailRecord, edits: Edit[]) =>
  edits.reduce((record, { change }) => change(record), project)

/**
 * Stores each change that the user makes to a part of a project at once. Others work on the project, too: a change is
 * made to what they have left by then. What was added and couldn't be stored stays in sight, and is stored with the next
 * change; any other is given up.
 */
export function useOwnEdits(
  project: () => ProjectDetailRecord,
  store: (project: ProjectDetailRecord) => Promise<ApiResponse | undefined>,
) {
  const edits = shallowRef<Edit[]>([])
  const waiting = ref(0)

  /** Done when it was stored, or could not be. */
  async function make(change: Change, { adds = false } = {}) {
    const edit: Edit = { change, adds }
    edits.value = [...edits.value, edit]
    waiting.value++
    const write = () =>
      changeProject(project().id, async (latest) => {
        const sent = edits.value.filter(({ isStored }) => !isStored)
        // An earlier save has taken it along.
        if (!sent.length) return undefined
        const answer = await store(changed(latest, sent))
        if (answer && isSuccess(answer)) sent.forEach((stored) => (stored.isStored = true))
        return answer
      }).finally(() => {
        // The next change begins at once, and would store what is about to be told as failed.
        if (!edit.isStored && !adds) edits.value = edits.value.filter((other) => other !== edit)
      })
    await act(write, { done: '操作成功', stale: [projectDetail] })
    waiting.value--
  }
  /** What got no answer may be stored all the same: kept, it would come back when others have taken it away. */
  const isThere = ({ change, adds, isStored }: Edit) =>
    isStored || (adds && JSON.stringify(change(project())) === JSON.stringify(project()))
  watch(project, () => (edits.value = edits.value.filter((edit) => !isThere(edit))))

  return proxyRefs({
    project: computed(() => changed(project(), edits.value)),
    storing: computed(() => waiting.value > 0),
    make,
  })
}
