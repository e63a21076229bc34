/*
 * Keeps a WebSocket open to each page and carries the chat over it. The token in the address
 * decides who the user is; once open, the page gets a code, then what it missed, then whatever
 * `chats` tells its listener. Requests are checked against `request`, carried out by `carryOut`,
 * and answered under their own id. Each connection has its own unread counts, while the limit on
 * sending is shared by all connections of a user.
 */
import { upgradeWebSocket } from '@hono/node-server'
import { decode } from 'hono/jwt'
import * as v from 'valibot'
import type { ChatMessage, ConversationId } from '#contract/records/chat'
import { request, type Request, type Told } from '../../../messaging/protocol'
import { incoming, outgoing } from '../../http/addresses'
import type { App } from '../../http/app'
import type { World } from '../../world'
import { rongCloudUid } from '../account/views'
import { codes, type Conversations, readMark } from './conversations'

/** When a token ends, in ms. */
function endOf(token = '') {
  // Decoding just reads the payload and proves nothing; `tokens.read` says whose token it is. The
  // end is needed to tell an expired token from an invalid one.
  try {
    return Number(decode(token).payload.exp) * 1000
  } catch {
    // What can't be decoded never counts as expired, so the page hears that its token is invalid.
    return Infinity
  }
}

/** How many messages a user may send in a second. */
const mostInSecond = 5

/** The messaging provider's line to a page: it is asked by number, and tells of messages by itself. */
export function serveChat(app: App, { tokens }: World, chats: Conversations) {
  /** When each user has sent their latest messages, from whichever page or device. */
  const sent = new Map<number, number[]>()
  function isTooFast(userId: number) {
    const now = Date.now()
    const times = (sent.get(userId) ?? []).filter((time) => time > now - 1000)
    // Refused tries are noted as well, so a page that keeps on trying at that pace stays refused.
    // Five within the last second pass and the sixth does not.
    sent.set(userId, [...times, now])
    return times.length >= mostInSecond
  }

  app.get(
    '/messaging',
    upgradeWebSocket(async (c) => {
      const { token } = c.req.query()
      const userId = (await tokens.read('messaging', token)) ?? 0
      const tokenEnds = endOf(token)
      const since = Number(c.req.query('since'))
      const { origin } = new URL(c.req.url)
      // Both do nothing until `onOpen` sets them, so closing a connection that was turned away is
      // harmless.
      let stop = () => {}
      let tell: (what: Told) => void = () => {}

      /** What is unread: each page counts that for itself, until it hears what was read on another. */
      const unread = new Map<string, number>()
      function count({ messageType, messageDirection, targetId }: ChatMessage) {
        const before = unread.get(targetId) ?? 0
        const isMark = messageType === readMark
        // Direction 2 is a message received and adds one; the user's own adds nothing. A read mark
        // sets the count to 0, and is a change only if something was unread.
        unread.set(targetId, isMark ? 0 : before + Number(messageDirection === 2))
        return !isMark || before > 0
      }
      // `count` also updates the map, so it has to run for every message; `filter` does that,
      // where `some` would stop at the first change.
      const hear = (messages: ChatMessage[]) => tell({ messages, isChange: messages.filter(count).length > 0 })
      const list = () =>
        chats.list(userId).map((entry) => ({ ...entry, unreadMessageCount: unread.get(entry.targetId) ?? 0 }))
      function read(conversation: ConversationId) {
        unread.delete(conversation.targetId)
        chats.read(userId, conversation)
      }

      function carryOut(ask: Request['ask']) {
        // The limit is asked last because asking it notes a try: listing or reading history must
        // not use up sends.
        if ((ask.do === 'send' || ask.do === 'tellRead') && isTooFast(userId)) return codes.tooFast
        if (ask.do === 'list') return list()
        if (ask.do === 'history') return chats.history(userId, ask.conversation, ask.timestamp, ask.count)
        if (ask.do === 'send') return chats.send(userId, ask.conversation, ask, hear)
        if (ask.do === 'read') return read(ask.conversation)
        if (ask.do === 'tellRead') return chats.tellRead(userId, ask.conversation, hear)
        return chats.remove(userId, ask.conversation)
      }

      return {
        onOpen(_event, socket) {
          tell = (what) => socket.send(outgoing(JSON.stringify(what), origin))
          if (!userId) {
            tell({ code: tokenEnds > Date.now() ? codes.invalidToken : codes.expiredToken })
            socket.close()
            return
          }
          // The counts have to be there before any message is heard, as `count` adds to them.
          for (const { targetId, unreadMessageCount } of chats.list(userId)) unread.set(targetId, unreadMessageCount)
          tell({ code: codes.success, userId: rongCloudUid(userId), latest: chats.latest() })
          // Goes out through `tell`, not `hear`, which would add these messages to the counts just
          // taken from the list.
          const missed = since ? chats.since(userId, since) : []
          if (missed.length) tell({ messages: missed, isChange: true })
          stop = chats.listen(userId, hear)
        },
        onMessage({ data }, socket) {
          const asked = v.safeParse(
            v.pipe(v.string(), v.parseJson(), request),
            typeof data === 'string' && incoming(data),
          )
          // Data that is not text becomes `false` and fails the check too. No id can be relied on
          // here, so there is no answer.
          if (!asked.success) return
          // A token may end while the line is open, so it is looked at again with each request.
          if (tokenEnds < Date.now()) {
            tell({ ended: codes.expiredToken })
            socket.close()
            return
          }
          const answer = carryOut(asked.output.ask)
          // A number is an error code and anything else is data. An action that returned a plain
          // number as its result would be reported as failed.
          const failed = typeof answer === 'number'
          tell({ id: asked.output.id, code: failed ? answer : codes.success, data: failed ? undefined : answer })
        },
        onClose: () => stop(),
      }
    }),
  )
}
