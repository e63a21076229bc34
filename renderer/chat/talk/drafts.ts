import { computed, ref, watch } from 'vue'
import type { ChatMessage, ConversationId } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { storage } from '@/core/storage'
import { drafts } from '@/session/drafts'

/** What has left its field, in order: on its way, or `isBack` since it couldn't be sent. */
interface Sent {
  key: string
  text: string
  isBack?: boolean
}
const sent = new Set<Sent>()
/** Messages that the provider has answered for. After an outage they may arrive once more. */
const known = new Set<string>()

const keyOf = ({ conversationType, targetId }: ConversationId) =>
  `${storage.text('lxuUid')} ${conversationType} ${targetId}`
const backIn = (key: string) => [...sent].filter((one) => one.isBack && one.key === key)
const textOf = (texts: Sent[]) => texts.map(({ text }) => text).join('\n')

export const draftOf = (conversation: ConversationId) => drafts.get(keyOf(conversation)) ?? ''

export function setDraft(conversation: ConversationId, text: string) {
  const key = keyOf(conversation)
  const back = backIn(key)
  // Changed, or sent once more, it is what the user writes now.
  if (!text.startsWith(textOf(back))) back.forEach((one) => sent.delete(one))
  drafts.set(key, text)
}

export const useDraft = (open: () => ConversationId) =>
  computed({ get: () => draftOf(open()), set: (text) => setDraft(open(), text) })

/** An input method is writing: what stands in its field can't be replaced until that has ended. */
export const isComposing = ref(false)

/** What came back stands before what was typed since. */
async function arrange(one: Sent, change: () => void) {
  if (isComposing.value) await new Promise((done) => watch(isComposing, done, { once: true, flush: 'sync' }))
  if (!sent.has(one)) return
  const { key } = one
  const typed = (drafts.get(key) ?? '').slice(textOf(backIn(key)).length).replace(/^\n/, '')
  change()
  drafts.set(key, [textOf(backIn(key)), typed].filter(Boolean).join('\n'))
}

/** Takes the draft out of its field, since a message is sent there. It comes back, to its own user, when that fails. */
export function takeDraft(conversation: ConversationId) {
  const one: Sent = { key: keyOf(conversation), text: '' }
  if (!isComposing.value) {
    one.text = draftOf(conversation)
    setDraft(conversation, '')
  }
  if (one.text) sent.add(one)
  return {
    markSent({ messageUId }: ChatMessage) {
      sent.delete(one)
      known.add(messageUId)
    },
    comeBack: () => arrange(one, () => (one.isBack = true)),
  }
}

// A text may have been taken although the line broke before its answer: then it comes back as the user's own message.
bus.on('messages', (messages) => {
  for (const message of messages) {
    const words = message.content.content
    if (message.messageDirection !== 1 || known.has(message.messageUId) || typeof words !== 'string') continue
    const key = keyOf(message)
    // Sent once more during the outage, it has taken along what was typed behind it.
    const one = [...sent].find(({ key: own, text }) => own === key && `${text.trim()}\n`.startsWith(`${words}\n`))
    if (!one) continue
    void arrange(one, () => {
      one.text = one.text.trim().slice(words.length + 1)
      if (!one.text) sent.delete(one)
    })
  }
})
