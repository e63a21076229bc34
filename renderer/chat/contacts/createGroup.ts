import type { ContactEntry } from '#contract/records/chat'
import type { act } from '@/core/forms/act'
import { storage } from '@/core/storage'
import { idOf } from '@/core/values/ids'
import { groupCreate } from '@/services/accountImApi'

/** Makes a group of these contacts, the user and whoever else belongs to it; the contacts give it its name. */
export function createGroup(contacts: ContactEntry[], create: typeof act, others: number[] = []) {
  const own = idOf(storage.text('lxuUid'))
  const names = contacts.map(({ realName }) => realName).join('、')
  const group = {
    name: `${names.slice(0, 12)}的群聊`,
    portraitUri: '',
    memberLxuUids: [...contacts.map(({ lxuUid }) => lxuUid), own, ...others],
    creatorLxuUid: own,
  }
  return create(() => groupCreate(group), { done: '群聊创建成功！' })
}
