import { watch } from 'vue'
import type { ShowFlatProject } from '#contract/records/project'
import { type InfiniteListOptions, useInfiniteList } from '@/core/lists/useInfiniteList'
import { modeRoomGetOwnProjects } from '@/services/modeRoomApi'

/** The user's own show flats of one status, searched by their number. */
export interface OwnFlats {
  status: number
  code: string
}

/** Asks for them anew with every new question, be it the same again. */
export function useOwnFlats(
  asked: () => OwnFlats,
  options: Pick<InfiniteListOptions<ShowFlatProject, OwnFlats>, 'end' | 'pause'>,
) {
  const list = useInfiniteList<ShowFlatProject, OwnFlats>({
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
