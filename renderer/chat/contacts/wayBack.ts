import type { LocationQuery } from 'vue-router'

type Query = Partial<Pick<LocationQuery, 'project' | 'houses'>>

/** The form that waits for its collaborators, by how its editor opened the address book. */
export function parkedKey({ project, houses }: Query) {
  if (project === '1') return 'ruleForm'
  if (houses === '1') return 'ruleForm_houses'
  return houses === '2' ? 'ruleForm_download' : undefined
}
export type ParkedKey = NonNullable<ReturnType<typeof parkedKey>>

/** What tells where a show flat is being edited. */
export interface ShowFlatPlace {
  id?: number | string | null
  isCircle?: boolean
  isCircleLibrary?: boolean
  index_type?: number | string
}

/** The page of the editor that the form comes back to, where that page isn't kept meanwhile. */
export const placeOf = ({ id, isCircle }: ShowFlatPlace) =>
  isCircle ? `/chat/${id ? 'tempRoomDetail' : 'createTempRoom'}` : '/chat/templateroom'

/**
 * Where the editor stands that reads the form back: an address, or the page before this one. An editor that is shown
 * within another page has to be told that the form has come back. Some roles have their projects on a plainer page.
 */
export function wayBack(key: ParkedKey, form: ShowFlatPlace, permitted: string[]): { to?: string; tell?: boolean } {
  const projects = permitted.includes('/chat/project') ? '/chat/project' : '/chat/myProject'
  if (key === 'ruleForm') return { to: `${projects}?showProject=1` }
  if (key === 'ruleForm_download') return { to: '/chat/templateroom?houses=2' }
  const { id, isCircle, isCircleLibrary, index_type } = form
  if (isCircle) return {}
  if (isCircleLibrary) return { tell: true }
  return { to: `/chat/templateroom?houses=${id ? (index_type ?? -1) : -1}` }
}
