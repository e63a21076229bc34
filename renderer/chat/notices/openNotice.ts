/*
 * Opens the dialog that fits a notice's type, then reports an unread notice as read and makes the
 * cached notice pages stale.
 */
import type { NoticeMessage } from '#contract/records/platform'
import { openDialog } from '@/components/dialogs/openDialog'
import { makeStale } from '@/core/answers'
import { idOf } from '@/core/values/ids'
import { DemandDrawer, PriceRecord } from '@/demands'
import { messagePage, messageRead } from '@/services/accountImApi'

/** Shows what a notice tells of, and takes it as read. */
export async function openNotice({ id, type, status, resourceId = '' }: NoticeMessage) {
  // "12,34" gives "12" and "34"; an absent part becomes an empty string.
  const [first = '', second = ''] = resourceId.split(',')
  const isDemand = type === 0 || type === 1
  if (isDemand) void openDialog(DemandDrawer, { parentDemandId: idOf(first), childDemandId: idOf(second) })
  if (type === 2) void openDialog(PriceRecord, { productId: first, childDemandMaterialsRelIds: second })
  if (status !== 0) return
  // A refused mark is swallowed, so the list is still made stale.
  await messageRead(id).catch(() => undefined)
  await makeStale(messagePage)
}
