import { defineStore } from 'pinia'
import { computed, watch } from 'vue'
import type { ChatConversation, ConversationId, GroupNotice } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { invalidTokens, messaging, usedElsewhere } from '@/core/messaging'
import { ask, toast } from '@/core/prompts'
import { RequestFailure } from '@/core/request'
import { storage } from '@/core/storage'
import { throttle } from '@/core/timing/timing'
import { groupMembers } from '@/services/accountImApi'
import { useAccount } from './account'
import { router } from './pages/router'
import { serviceField } from './serviceField'

/** The provider's package takes that long to count a message that has arrived. */
const countingTime = 500

/** Whether the members of a group can't be told since the user is none of them. */
export const isOutside = (failure: unknown) =>
  failure instanceof RequestFailure && failure.body === 'Only group member can get group member info.'

/** Those who stay in a group hear of who has left it, too, or was removed: perhaps somebody of their own name. */
async function isOver({ targetId, latestMessage }: ChatConversation) {
  const { operation, data } = (latestMessage?.content ?? {}) as Partial<GroupNotice>
  if (operation === 'Quit') return latestMessage?.messageDirection === 1
  const names = operation === 'Kicked' && data?.targetUserDisplayNames
  if (!names || !names.includes(useAccount().userInfo?.nickname ?? '')) return false
  return groupMembers(targetId).then(() => false, isOutside)
}

/** The provider lists its own notices, too; and groups that the user is no longer in until somebody removes them. */
async function currentConversations() {
  const listed = (await messaging.conversations()).filter(({ conversationType }) => [1, 3].includes(conversationType))
  const over = await Promise.all(listed.map(isOver))
  await Promise.all(listed.filter((_, index) => over[index]).map(messaging.remove))
  return listed.filter((_, index) => !over[index])
}

let listening: Promise<unknown> | undefined

/** The user's conversations, as all screens of this window show them. Each delivery is the bus event "messages", too. */
export const useConversations = defineStore('conversations', () => {
  const account = useAccount()
  const loaded = serviceField<ChatConversation[] | undefined>(undefined)
  const list = computed(() => loaded.field.value ?? [])
  const unreadTotal = computed(() => list.value.reduce((sum, { unreadMessageCount }) => sum + unreadMessageCount, 0))

  const recentKey = () => `${account.role?.lxuUid}-${account.user?.desc}-recent-messages` as const
  const latestOf = (conversations: ChatConversation[]) =>
    conversations
      .filter(({ conversationType }) => conversationType === 3)
      .slice(0, 2)
      .flatMap(({ latestMessage }) => latestMessage ?? [])
  /** The last message of the two groups that talked last; until messaging answers, those of the last time. */
  const latestGroupMessages = computed(() =>
    loaded.field.value ? latestOf(loaded.field.value) : storage.record(recentKey()),
  )

  let underWay: Promise<unknown> | undefined
  async function refresh() {
    // An answer under way may not know yet of what has just changed.
    await underWay
    const asked = loaded.ask(currentConversations)
    underWay = asked.catch(() => undefined)
    storage.setRecord(recentKey(), latestOf((await asked) ?? []))
  }
  const refreshSoon = throttle(() => void refresh().catch(console.error), countingTime, { leading: false })

  async function markRead(conversation: ConversationId) {
    await messaging.markRead(conversation)
    await refresh()
  }
  /** Takes a conversation off the list, until somebody writes in it. */
  async function remove(conversation: ConversationId) {
    await messaging.remove(conversation)
    await refresh()
  }

  /** Connects the user to messaging, or fails. Who has to sign in again is led there. */
  async function connect() {
    try {
      listening ??= Promise.all([
        messaging.listenToState(refreshSoon),
        messaging.listen((messages) => {
          bus.emit('messages', messages)
          refreshSoon()
        }),
      ])
      await listening
      await messaging.connect(storage.text('rongCloudToken'))
      await refresh()
    } catch (failure) {
      console.error(failure)
      await signingIn
      throw failure
    }
  }

  /** Where the provider keeps one line alone for a user: unasked, two computers would throw each other out for ever. */
  async function offerLine(until: AbortSignal) {
    const options = { confirmButtonText: '重新连接', until, overPages: true }
    if (!(await ask('您的账号正在其他设备或窗口上使用消息，此处已断开', options))) return
    await connect().catch(() => toast('error', '消息连接失败'))
  }

  let signingIn: Promise<unknown> | undefined
  function endLine(code: number | undefined, _before: unknown, onCleanup: (cleanup: () => void) => void) {
    if (code === usedElsewhere) {
      const question = new AbortController()
      onCleanup(() => question.abort())
      void offerLine(question.signal)
    } else if (code && invalidTokens.includes(code)) {
      toast('warning', 'token无效，请重新登录')
      signingIn = router.push('/login')
    }
  }
  // At once: whoever has asked for the line waits until the user has been led away.
  watch(messaging.ended, endLine, { flush: 'sync' })

  return { list, unreadTotal, latestGroupMessages, refresh, markRead, remove, connect }
})
