import type { ChatMessage, ConversationId } from '#contract/records/chat'

/** A conversation with what it is called: a group, or somebody to talk with. */
export interface Talk extends ConversationId {
  name: string
  portraitUri?: string
  /** The partner of a private conversation. */
  lxuUid?: number
  /** The design project that a group talks about, where the group tells it. */
  projectId?: number
}

/** A message with who sent it. Nothing is known of senders who have left the group. */
export interface ShownMessage extends ChatMessage {
  nickname?: string
  portraitUri?: string
  lxuUid?: number
}

export const isSame = (one: ConversationId, other?: ConversationId) =>
  one.targetId === other?.targetId && one.conversationType === other.conversationType
