import { useQuery } from '@tanstack/vue-query'
import { answerOf } from '@/core/answers'
import { projectDetail } from '@/services/projectApi'
import { withLists } from '../detailsData'

/** A project as it is now, asked for at every opening: buttons and forms go by it, and others work on it, too. */
export const useOpenedProject = (id: number) =>
  useQuery({ ...answerOf(projectDetail, id), gcTime: 0, select: withLists })
