import * as v from 'valibot'
import type { ChatMessage } from '#contract/records/chat'

/** What the stand-in for the provider's package and the local services say to each other. */

const conversation = v.object({ conversationType: v.picklist([1, 3]), targetId: v.string() })

/** What a call of the package turns into. Answers bear its number. */
export const request = v.object({
  id: v.number(),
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
export type Request = v.InferOutput<typeof request>

/** How the connection went, an answer, what has arrived and whether that changes the list, or why the line ends. */
export type Told =
  | { code: number; userId?: string; latest?: number }
  | { id: number; code: number; data?: unknown }
  | { messages: ChatMessage[]; isChange: boolean }
  | { ended: number }
