/*
 * Loads a workspace's projects page by page: `useInfiniteList` calls `load` with the current
 * question. One status of the joined list has a service of its own; otherwise a code goes to
 * `search`, and without one the own or joined projects are asked for. Those rows are then
 * narrowed, after a search by whose project it is, and by the id in the link if there is one.
 */
import { useRoute } from 'vue-router'
import type { Project } from '#contract/records/project'
import { toPage } from '@/core/lists/page'
import { useInfiniteList } from '@/core/lists/useInfiniteList'
import { storage } from '@/core/storage'
import { sameId } from '@/core/values/ids'
import { getAttendProjects, getOwnProjects, modeRoomGetAttendProjects, searchByCodeNew } from '@/services/projectApi'
import { useCompanion } from '@/session/companion'
import type { ListedProject } from '../detailsData'
import { joinedFlats, type WorkspaceKind } from './kinds'

/** The projects of a workspace. A link may name the only one that is wanted. */
export function useWorkspaceList({ joined, plain }: Omit<WorkspaceKind, 'tabs'>, search = searchByCodeNew) {
  const companion = useCompanion()
  const { projectId } = useRoute().query
  // A search finds whatever the user may see.
  const belongs = ({ lxuUid }: Project) => sameId(lxuUid, storage.text('lxuUid')) !== Boolean(joined)

  return useInfiniteList<ListedProject, { code: string; status: number }>({
    question: { code: '', status: 1 },
    limit: 25,
    end: 'short',
    waits: true,
    async load({ page, limit, code, status }) {
      const { vnVersion: version } = companion
      const flats = { page, limit, status: 1, keywords: code, version }
      // `joinedFlats` only chooses this service; the status sent to it is 1.
      if (joined && !plain && status === joinedFlats) return modeRoomGetAttendProjects(flats)
      // These answers are whole.
      if (page > 1 && (code || plain)) return { data: [] }
      // A plain list asks for page 1 whatever `page` is, so a second page would repeat the first.
      const question = { ...(plain ? { pageNum: 1, pageSize: 20 } : { page, limit }), code, index: 1, status, version }
      const ask = joined ? getAttendProjects : getOwnProjects
      const { rows } = toPage(await (code ? search(question) : ask(question)))
      // With `joined`, a found project of the user's own is dropped (true !== true); without it,
      // it stays (true !== false).
      const found = code ? rows.filter(belongs) : rows
      return { data: projectId ? found.filter(({ id }) => sameId(id, projectId)) : found }
    },
  })
}
