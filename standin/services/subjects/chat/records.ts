import type { CommonReply, ConversationType } from '#contract/records/chat'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

export interface Group extends Stored {
  name: string
  portraitUri: string
  ownerId: number
  memberIds: number[]
  projectId?: number
  /** What it consults about, and who asked first. */
  about?: { kind: 'NOTE_ARTICLE' | 'SERVICE_MARKET' | 'WHOLESALE_PRODUCT'; id: number; inquirerId: number }
}

export interface Message extends Stored {
  /** The conversation, the same for all who take part. */
  thread: string
  conversationType: ConversationType
  senderId: number
  messageType: string
  content: Record<string, unknown>
  sentTime: number
}

/** A conversation as it stands in one user's list. */
export interface Thread extends Stored {
  userId: number
  thread: string
  unread: number
  latestId: number
  removed: boolean
}

export const collections = {
  groups: collection<Group>(),
  messages: collection<Message>(),
  threads: collection<Thread>(),
  replies: collection<CommonReply>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
