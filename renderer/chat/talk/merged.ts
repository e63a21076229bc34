import type { ChatMessage } from '#contract/records/chat'

/** What was said, in order and once: a message may arrive by itself and with the history that was asked for meanwhile. */
export function merged(messages: ChatMessage[], more: ChatMessage[]) {
  const byId = new Map([...messages, ...more].map((message) => [message.messageUId, message]))
  return [...byId.values()].sort((one, other) => one.sentTime - other.sentTime)
}
