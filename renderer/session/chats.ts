import type { ImUser } from '#contract/records/account'
import { bus, type ChatPartner } from '@/core/bus'
import { getUser } from '@/services/accountImApi'
import { useHandover } from './pages/handover'
import { markPage } from './pages/markPage'
import { openWith, router } from './pages/router'

const chatScreen = '/chat/message'
const isOpen = () => router.currentRoute.value.path === chatScreen

type Beginning = Pick<ChatPartner, 'projectId' | 'pictures'>

/** Shows the conversation with a user, and sends what it shall begin with. False when the user stays where they are. */
export async function openPrivateChat(user: ImUser, beginning: Beginning = {}) {
  const partner = { ...user, ...beginning }
  if (!isOpen()) return openWith(chatScreen, () => (useHandover().chatPartner = partner))
  bus.emit('privateChat', partner)
  return true
}

export async function openGroupChat(groupId: number | string) {
  if (!isOpen()) return openWith({ path: chatScreen, query: { groupId } }, () => {})
  bus.emit('openGroupChat', groupId)
  return true
}

/**
 * The same for somebody of whom only the id is at hand. Whom messaging doesn't know can't be written to, and who has gone
 * elsewhere by the time when it answers isn't called back.
 */
export async function chatWith(lxuUid: number | string, beginning?: Beginning) {
  const isHere = markPage()
  const user = (await getUser(lxuUid))?.result
  return Boolean(user) && isHere() && openPrivateChat(user!, beginning)
}
