import type { ImUser } from '#contract/records/account'
import { bus, type ChatPartner } from '@/core/bus'
import { orTell } from '@/core/forms/act'
import { found } from '@/core/response'
import { getUser } from '@/services/accountImApi'
import { useHandover } from './pages/handover'
import { markOpening } from './pages/markWish'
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
 * Whom the user wants to write to, where only the id is at hand. Nobody when messaging doesn't know them, which is told, or
 * when the user has turned to something else by the time when it answers.
 */
export async function partnerOf(lxuUid: number | string, nobody?: string) {
  const mayOpen = markOpening()
  const user = await orTell(found(getUser(lxuUid), nobody))
  return user && mayOpen() ? user : undefined
}

/** Shows the conversation with them. */
export async function chatWith(lxuUid: number | string, beginning?: Beginning, nobody?: string) {
  const user = await partnerOf(lxuUid, nobody)
  return Boolean(user) && openPrivateChat(user!, beginning)
}
