import { upgradeWebSocket } from '@hono/node-server'
import { decode } from 'hono/jwt'
import * as v from 'valibot'
import { incoming, outgoing } from '../../http/addresses'
import type { App } from '../../http/app'
import type { World } from '../../world'
import { rongCloudUid } from '../account/views'
import { codes, type Conversations } from './conversations'

const conversation = v.object({ conversationType: v.picklist([1, 3]), targetId: v.string() })
const request = v.object({
  id: v.number(),
  /** What a call of the provider's package turns into. */
  ask: v.variant('do', [
    v.object({ do: v.literal('list') }),
    v.object({ do: v.literal('history'), conversation, timestamp: v.number(), count: v.number() }),
    v.object({
      do: v.literal('send'),
      conversation,
      messageType: v.string(),
      content: v.record(v.string(), v.unknown()),
    }),
    v.object({ do: v.literal('read'), conversation }),
    v.object({ do: v.literal('tellRead'), conversation }),
    v.object({ do: v.literal('remove'), conversation }),
  ]),
})
type Ask = v.InferOutput<typeof request>['ask']

/** When a token ends, in ms. */
function endOf(token = '') {
  try {
    return Number(decode(token).payload.exp) * 1000
  } catch {
    return Infinity
  }
}

/** How many messages a user may send in a second. */
const mostInSecond = 5

/** The messaging provider's line to a page: it is asked by number, and tells of messages by itself. */
export function serveChat(app: App, { tokens }: World, chats: Conversations) {
  /** What ends the line that a user has at a platform: there is one for all their computers, another for their phone. */
  const ends = new Map<string, (code: number) => void>()
  /** When each user has sent their latest messages. */
  const sent = new Map<number, number[]>()
  function isTooFast(userId: number) {
    const now = Date.now()
    const times = (sent.get(userId) ?? []).filter((time) => time > now - 1000)
    sent.set(userId, [...times, now])
    return times.length >= mostInSecond
  }

  app.get(
    '/messaging',
    upgradeWebSocket(async (c) => {
      const { token, platform = 'computer' } = c.req.query()
      const userId = (await tokens.read('messaging', token)) ?? 0
      const tokenEnds = endOf(token)
      const place = `${userId} ${platform}`
      const since = Number(c.req.query('since'))
      const { origin } = new URL(c.req.url)
      let stop = () => {}
      let end: (code: number) => void = () => {}
      let tell: (what: object) => void = () => {}
      const hear = (told: object) => tell(told)

      function carryOut(ask: Ask) {
        if ((ask.do === 'send' || ask.do === 'tellRead') && isTooFast(userId)) return codes.tooFast
        if (ask.do === 'list') return chats.list(userId)
        if (ask.do === 'history') return chats.history(userId, ask.conversation, ask.timestamp, ask.count)
        if (ask.do === 'send') return chats.send(userId, ask.conversation, ask, hear)
        if (ask.do === 'read') return chats.read(userId, ask.conversation)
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
          end = (code) => {
            stop()
            tell({ ended: code })
            socket.close()
          }
          ends.get(place)?.(codes.elsewhere)
          ends.set(place, end)
          tell({ code: codes.success, userId: rongCloudUid(userId), latest: chats.latest() })
          const missed = since ? chats.since(userId, since) : []
          if (missed.length) tell({ messages: missed })
          stop = chats.listen(userId, hear)
        },
        onMessage({ data }) {
          const asked = v.safeParse(
            v.pipe(v.string(), v.parseJson(), request),
            typeof data === 'string' && incoming(data),
          )
          if (!asked.success) return
          if (tokenEnds < Date.now()) {
            end(codes.expiredToken)
            return
          }
          const answer = carryOut(asked.output.ask)
          const failed = typeof answer === 'number'
          tell({ id: asked.output.id, code: failed ? answer : codes.success, data: failed ? undefined : answer })
        },
        onClose() {
          stop()
          if (ends.get(place) === end) ends.delete(place)
        },
      }
    }),
  )
}
