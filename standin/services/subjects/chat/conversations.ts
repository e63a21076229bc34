import type { ChatConversation, ChatMessage, ConversationId } from '#contract/records/chat'
import type { World } from '../../world'
import { rongCloudUid } from '../account/views'
import type { Message, Thread } from './records'

/** Codes of the messaging provider. */
export const codes = {
  success: 0,
  tooFast: 20604,
  notInGroup: 22406,
  invalidToken: 31004,
  expiredToken: 31020,
  unknown: 33003,
} as const

/** A message that only tells what its sender has read. */
export const readMark = 'RC:SRSMsg'

type Hear = (messages: ChatMessage[]) => void

const userOf = (targetId: string) => Number(targetId.replace('lxu', ''))

/** Conversations between users and in groups: what was said, who has read it, and who hears it now. */
export function conversations({ messages, threads, groups, users }: World) {
  const connected = new Map<number, Set<Hear>>()

  /** History is asked for by time, so no two messages share one. */
  let latest = messages.all().at(-1)?.sentTime ?? 0
  const now = () => (latest = Math.max(Date.now(), latest + 1))

  const threadOf = (userId: number, { conversationType, targetId }: ConversationId) =>
    conversationType === 3 ? `group:${targetId}` : [userId, userOf(targetId)].sort((a, b) => a - b).join(':')

  const seen = (userId: number, thread: string) =>
    threads.find((entry) => entry.userId === userId && entry.thread === thread)

  /** A message as one of those who take part sees it. */
  function viewFor(userId: number, { id, thread, senderId, ...message }: Message): ChatMessage {
    const partner =
      thread
        .split(':')
        .map(Number)
        .find((other) => other !== userId) ?? userId
    const targetId = message.conversationType === 3 ? thread.replace('group:', '') : rongCloudUid(partner)
    const messageDirection = senderId === userId ? 1 : 2
    return { ...message, messageUId: String(id), targetId, senderUserId: rongCloudUid(senderId), messageDirection }
  }

  /** Tells all lines of a user but the one that it comes from. */
  function tell(userId: number, message: ChatMessage, from?: Hear) {
    for (const hear of connected.get(userId) ?? []) if (hear !== from) hear([message])
  }

  function deliver(message: Message, to: number[], from?: Hear) {
    for (const userId of new Set(to)) {
      const entry: Omit<Thread, 'id'> & { id?: number } = seen(userId, message.thread) ?? {
        userId,
        thread: message.thread,
        unread: 0,
        latestId: 0,
        removed: false,
      }
      const unread = entry.unread + (userId === message.senderId ? 0 : 1)
      threads.add({ ...entry, unread, latestId: message.id, removed: false })
      tell(userId, viewFor(userId, message), from)
    }
  }

  return {
    /** When the last message was sent. */
    latest: () => latest,

    /** What has reached a user after a time, in order. */
    since: (userId: number, time: number) => {
      const own = new Map(threads.where((entry) => entry.userId === userId).map((entry) => [entry.thread, entry]))
      return messages
        .where(({ thread, id, sentTime }) => sentTime > time && id <= (own.get(thread)?.latestId ?? 0))
        .map((message) => viewFor(userId, message))
    },

    /** Hears all that reaches a user, until the function it gives is called. */
    listen(userId: number, hear: Hear) {
      const listeners = connected.get(userId) ?? new Set()
      connected.set(userId, listeners.add(hear))
      return () => void listeners.delete(hear)
    },

    /** Gives the message, or the code of what stands against it. */
    send(
      senderId: number,
      to: ConversationId,
      { messageType, content }: Pick<Message, 'messageType' | 'content'>,
      from?: Hear,
    ) {
      const group = to.conversationType === 3 ? groups.get(Number(to.targetId)) : undefined
      if (to.conversationType === 3 && !group?.memberIds.includes(senderId)) return codes.notInGroup
      if (!group && !users.get(userOf(to.targetId))) return codes.unknown
      const message = messages.add({
        messageType,
        content,
        thread: threadOf(senderId, to),
        conversationType: to.conversationType,
        senderId,
        sentTime: now(),
      })
      deliver(message, group?.memberIds ?? [senderId, userOf(to.targetId)], from)
      return viewFor(senderId, message)
    },

    /** Tells the members of a group, and those whom it concerns, what happened to it. */
    announce(groupId: number, operatorId: number, operation: string, affected: number[] = []) {
      const data = {
        operatorNickname: users.get(operatorId)?.nickname,
        targetUserDisplayNames: affected.map((id) => users.get(id)?.nickname ?? ''),
      }
      const message = messages.add({
        thread: `group:${groupId}`,
        conversationType: 3,
        senderId: operatorId,
        messageType: 'ST:GrpNtf',
        content: { operation, data },
        sentTime: now(),
      })
      deliver(message, [...(groups.get(groupId)?.memberIds ?? []), ...affected])
    },

    list: (userId: number): ChatConversation[] =>
      threads
        .where((entry) => entry.userId === userId && !entry.removed)
        .sort((a, b) => b.latestId - a.latestId)
        .flatMap(({ latestId, unread }) => {
          const message = messages.get(latestId)
          if (!message) return []
          const latestMessage = viewFor(userId, message)
          const { conversationType, targetId } = latestMessage
          return { conversationType, targetId, unreadMessageCount: unread, latestMessage }
        }),

    /** The messages sent before a time (0: the newest), oldest first. */
    history(userId: number, of: ConversationId, before: number, count: number) {
      const thread = threadOf(userId, of)
      // Strangers have no part in a group's history, and who has left none in what came after.
      const last = seen(userId, thread)?.latestId ?? 0
      const earlier = messages.where(
        (message) => message.thread === thread && message.id <= last && (!before || message.sentTime < before),
      )
      return { list: earlier.slice(-count).map((message) => viewFor(userId, message)), hasMore: earlier.length > count }
    },

    remove(userId: number, of: ConversationId) {
      const entry = seen(userId, threadOf(userId, of))
      if (entry) threads.change(entry, { removed: true })
    },

    read(userId: number, of: ConversationId) {
      const entry = seen(userId, threadOf(userId, of))
      if (entry?.unread) threads.change(entry, { unread: 0 })
    },

    /** The user's other pages and devices learn what they have read. Nobody finds that in the history. */
    tellRead(userId: number, of: ConversationId, from: Hear) {
      const sentTime = now()
      const mark: ChatMessage = {
        ...of,
        messageUId: String(sentTime),
        messageType: readMark,
        content: { lastMessageSendTime: sentTime },
        senderUserId: rongCloudUid(userId),
        sentTime,
        messageDirection: 1,
      }
      tell(userId, mark, from)
    },
  }
}

export type Conversations = ReturnType<typeof conversations>
