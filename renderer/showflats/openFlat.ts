import { openInner } from '@/session/innerPages'
import { parkedForms } from '@/session/parkedForms'

/** Opens a show flat from the list of a status, where it can be worked on. */
export function openOwnFlat(id: number, status: number, smallType?: boolean) {
  parkedForms.clear('ruleForm_houses')
  return openInner('tempRoomDetail', {
    id,
    detailIndex: status,
    hideShowIndex: status,
    ...(smallType && { smallType }),
  })
}

/** Opens a published show flat to look at it. */
export const openPublishedFlat = (id: number) =>
  openInner('tempRoomDetail', { id, detailIndex: 2.1, hideShowIndex: '-1' })
