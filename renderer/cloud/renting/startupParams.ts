import { storage } from '@/core/storage'
import { savedForm } from '@/session/savedSignIns'

/** What the workbench on a rented computer signs itself in with, in the form in which it is started there. */
export async function startupParams() {
  const { account, pwd } = (await savedForm()) ?? { account: '', pwd: '' }
  return `account:${account},pwd:${pwd},lxuUid:${storage.text('lxuUid')}`
}
