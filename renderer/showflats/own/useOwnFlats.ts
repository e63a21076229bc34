import { watch } from 'vue'
import type { ShowFlatProject } from '#contract/records/project'
import { type InfiniteListOptions, useInfiniteList } from '@/core/lists/useInfiniteList'
import { modeRoomGetOwnProjects } from '@/services/modeRoomApi'

/** Asks for the user's own show flats of one status, or for one of them by its number. */
export interface OwnFlatsQuestion {
  status: number
  code: string
}

/** The flats that were asked for. Every new question is put, be it the same again. */
export function useOwnFlats(
  asked: () => OwnFlatsQuestion,
  options: Pick<InfiniteListOptions<ShowFlatProject, OwnFlatsQuestion>, 'end' | 'pause'>,
) {
  const list = useInfiniteList<ShowFlatProject, OwnFlatsQuestion>({
    question: { ...asked() },
    load: modeRoomGetOwnProjects,
    ...options,
  })
  watch(asked, (question) => {
    Object.assign(list.question, question)
    void list.search()
  })
  return list
}
