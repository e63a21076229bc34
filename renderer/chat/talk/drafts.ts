import { computed, reactive } from 'vue'
import type { ConversationId } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { storage } from '@/core/storage'

/** What was typed and not sent yet, for as long as the window is open. */
const drafts = reactive(new Map<string, string>())
const keyOf = ({ conversationType, targetId }: ConversationId) =>
  `${storage.text('lxuUid')} ${conversationType} ${targetId}`

export const draftOf = (conversation: ConversationId) => drafts.get(keyOf(conversation)) ?? ''
export const setDraft = (conversation: ConversationId, text: string) => void drafts.set(keyOf(conversation), text)

/** Takes away what was there when a message was sent. What was typed since stays. */
export function dropDraft(conversation: ConversationId, sent: string) {
  const draft = draftOf(conversation)
  if (draft.startsWith(sent)) setDraft(conversation, draft.slice(sent.length))
}

// A text may have been taken although the line broke before its answer: then it comes back as the user's own message.
bus.on('messages', (messages) => {
  for (const message of messages) {
    const draft = draftOf(message)
    if (message.messageDirection === 1 && draft.trim() === message.content.content) dropDraft(message, draft)
  }
})

export const useDraft = (open: () => ConversationId) =>
  computed({ get: () => draftOf(open()), set: (text) => setDraft(open(), text) })
