/*
 * Keeps the member list of the open group and derives from it whether the user is an admin and who
 * sent a message. The list follows the open talk, and a notification about members makes it stale
 * so that it is asked for again. When the list fails because the user is outside the group, they
 * are told and the conversation is removed.
 */
import { computed, type Ref, watch } from 'vue'
import { makeStale, useAnswer } from '@/core/answers'
import { bus } from '@/core/bus'
import { mustConfirm } from '@/core/prompts'
import { sameId } from '@/core/values/ids'
import { groupMembers } from '@/services/accountImApi'
import { useAccount } from '@/session/account'
import { isOutside, useConversations } from '@/session/conversations'
import { isSame, type ShownMessage, type Talk } from './talk'

/** The members of the open group, and who sent its messages. */
export function useMembers(talk: Ref<Talk | undefined>) {
  const account = useAccount()
  // Private conversations give no id, as they have no member list.
  const members = useAnswer(groupMembers, () => (talk.value?.conversationType === 3 ? talk.value.targetId : undefined))
  const byUid = computed(() => new Map(members.data.value?.map(({ user }) => [user.rongCloudUid, user])))
  const isAdmin = computed(() =>
    Boolean(members.data.value?.some(({ role, user }) => role === 0 && sameId(user.lxuUid, account.userInfo?.lxuUid))),
  )

  watch(members.error, async (failure) => {
    if (!talk.value || !isOutside(failure)) return
    // Another talk may be opened while the prompt waits, so the one to remove is held here.
    const left = talk.value
    await mustConfirm('你已不在该群聊中！')
    await useConversations().remove(left).catch(console.error)
  })

  // Whoever leaves knows it already.
  const tellsOfMembers = ({ messageType, messageDirection, content }: ShownMessage) =>
    messageType === 'ST:GrpNtf' && !(messageDirection === 1 && content.operation === 'Quit')
  bus.on('messages', (messages) => {
    if (messages.some((message) => isSame(message, talk.value) && tellsOfMembers(message))) {
      void makeStale(groupMembers)
    }
  })

  function withSender(message: ShownMessage): ShownMessage {
    if (message.messageDirection === 1) return { ...message, ...account.userInfo }
    if (talk.value?.conversationType !== 3) {
      return { ...message, nickname: talk.value?.name, portraitUri: talk.value?.portraitUri }
    }
    // Until the members are known nobody has left the group.
    if (!members.data.value) return { ...message, nickname: '\u00a0' }
    // A sender who isn't in the list gets undefined for all three fields.
    const { nickname, portraitUri, lxuUid } = byUid.value.get(message.senderUserId) ?? {}
    return { ...message, nickname, portraitUri, lxuUid }
  }

  return { isAdmin, withSender }
}
