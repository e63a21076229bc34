import { openInner } from '@/session/pages/innerPages'
import { parkedForms } from '@/session/pages/parkedForms'

/** Opens a show flat from the list of a status, where it can be worked on. */
export async function openOwnFlat(id: number, status: number, smallType?: boolean) {
  if (!(await parkedForms.giveUp('ruleForm_houses', { id }))) return
  await openInner('tempRoomDetail', {
    id,
    detailIndex: status,
    hideShowIndex: status,
    ...(smallType && { smallType }),
  })
}

/** Opens a published show flat to look at it. */
export const openPublishedFlat = (id: number) =>
  openInner('tempRoomDetail', { id, detailIndex: 2.1, hideShowIndex: '-1' })
