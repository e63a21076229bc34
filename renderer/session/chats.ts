import type { ImUser } from '#contract/records/account'
import { bus, type ChatPartner } from '@/core/bus'
import { getUser } from '@/services/accountImApi'
import { useHandover } from './handover'
import { markPage } from './markPage'
import { router } from './router'

const chatScreen = '/chat/message'
const isOpen = () => router.currentRoute.value.path === chatScreen

type Beginning = Pick<ChatPartner, 'projectId' | 'pictures'>

/** Shows the conversation with a user, and sends what it shall begin with. */
export async function openPrivateChat(user: ImUser, beginning: Beginning = {}) {
  const partner = { ...user, ...beginning }
  if (isOpen()) bus.emit('privateChat', partner)
  else {
    useHandover().chatPartner = partner
    await router.push(chatScreen)
  }
}

export async function openGroupChat(groupId: number | string) {
  if (isOpen()) bus.emit('openGroupChat', groupId)
  else await router.push({ path: chatScreen, query: { groupId } })
}

/** The same for somebody of whom only the id is at hand. Whom messaging doesn't know can't be written to. */
export async function chatWith(lxuUid: number | string, beginning?: Beginning) {
  const isHere = markPage()
  const user = (await getUser(lxuUid))?.result
  if (user && isHere()) await openPrivateChat(user, beginning)
}
