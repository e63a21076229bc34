import { upgradeWebSocket } from '@hono/node-server'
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
    v.object({ do: v.literal('remove'), conversation }),
  ]),
})
type Ask = v.InferOutput<typeof request>['ask']

/** The messaging provider's line to a page: it is asked by number, and tells of messages by itself. */
export function serveChat(app: App, { tokens }: World, chats: Conversations) {
  app.get(
    '/messaging',
    upgradeWebSocket(async (c) => {
      const userId = (await tokens.read('messaging', c.req.query('token'))) ?? 0
      const since = Number(c.req.query('since'))
      const { origin } = new URL(c.req.url)
      let stop = () => {}
      let tell: (what: object) => void = () => {}
      const hear = (told: object) => tell(told)

      function carryOut(ask: Ask) {
        if (ask.do === 'list') return chats.list(userId)
        if (ask.do === 'history') return chats.history(userId, ask.conversation, ask.timestamp, ask.count)
        if (ask.do === 'send') return chats.send(userId, ask.conversation, ask, hear)
        if (ask.do === 'read') return chats.read(userId, ask.conversation, hear)
        return chats.remove(userId, ask.conversation)
      }

      return {
        onOpen(_event, socket) {
          tell = (what) => socket.send(outgoing(JSON.stringify(what), origin))
          if (!userId) {
            tell({ code: codes.invalidToken })
            socket.close()
            return
          }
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
          const answer = carryOut(asked.output.ask)
          const failed = typeof answer === 'number'
          tell({ id: asked.output.id, code: failed ? answer : codes.success, data: failed ? undefined : answer })
        },
        onClose: () => stop(),
      }
    }),
  )
}
