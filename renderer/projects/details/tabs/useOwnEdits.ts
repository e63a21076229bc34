import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { type Act, act } from '@/core/forms/act'
import { type ApiResponse, isSuccess } from '@/core/response'
import { changeProject } from '../../changeProject'
import type { ProjectDetailRecord } from '../../detailsData'

/** Gives the project with the change. It may be made again to a project that has it already. */
type Change = (project: ProjectDetailRecord) => ProjectDetailRecord
interface Edit {
  change: Change
  ended?: 'stored' | 'failed'
}
const changed = (project: ProjectDetailRecord, edits: Edit[]) =>
  edits.reduce((record, { change }) => change(record), project)

/**
 * Stores each change that the user makes to a part of a project at once. Others work on the project, too: a change is
 * made to what they have left by then. One that couldn't be stored stays in sight until the project is read anew.
 */
export function useOwnEdits(
  project: () => ProjectDetailRecord,
  store: (project: ProjectDetailRecord, before: ProjectDetailRecord) => Promise<ApiResponse | undefined>,
  texts: Pick<Act, 'done' | 'stale'>,
) {
  const edits = shallowRef<Edit[]>([])
  const waiting = ref(0)
  let last: Promise<unknown> = Promise.resolve()

  /** Done when it was stored, or could not be. */
  function make(change: Change) {
    edits.value = [...edits.value, { change }]
    waiting.value++
    last = last.then(save).finally(() => waiting.value--)
    return last
  }
  async function save() {
    const sent = edits.value.filter(({ ended }) => ended !== 'stored')
    if (!sent.length) return
    const end = (ended: Edit['ended']) => sent.forEach((edit) => (edit.ended = ended))
    const write = () =>
      changeProject(project().id, async (before) => {
        const answer = await store(changed(before, sent), before)
        if (answer && isSuccess(answer)) end('stored')
        return answer
      })
    if (!(await act(write, texts))) end('failed')
  }
  watch(project, () => (edits.value = edits.value.filter(({ ended }) => !ended)))

  return proxyRefs({
    project: computed(() => changed(project(), edits.value)),
    storing: computed(() => waiting.value > 0),
    make,
  })
}
