import { proxyRefs, ref, shallowRef, watch } from 'vue'
import type { ChatMessage, ConversationId } from '#contract/records/chat'
import { bus } from '@/core/bus'
import { messaging } from '@/core/messaging'
import { useConversations } from '@/session/conversations'
import { merged } from './merged'
import { isSame } from './talk'

/** What is said in the open conversation: its latest messages, whatever arrives, and older ones as they are asked for. */
export function useHistory() {
  const conversations = useConversations()
  const records = shallowRef<ChatMessage[]>([])
  /** The last change put older messages before those that were there. */
  const grewUpwards = ref(false)
  const state = ref<'loading' | 'failed' | 'ready'>('ready')
  const loadingOlder = ref(false)
  let open: ConversationId | undefined
  let hasMore = false

  const markRead = (conversation: ConversationId) => conversations.markRead(conversation).catch(console.error)

  function add(messages: ChatMessage[], upwards = false) {
    grewUpwards.value = upwards
    records.value = merged(records.value, messages)
  }

  /** Loads a page of history. An answer for a conversation that was left meanwhile is dropped. */
  async function load(conversation: ConversationId, before?: number) {
    const page = await messaging.history(conversation, before)
    if (conversation !== open) return
    hasMore = page.hasMore
    add(page.list, before !== undefined)
    await markRead(conversation)
  }

  async function begin(conversation?: ConversationId) {
    open = conversation
    records.value = []
    hasMore = false
    loadingOlder.value = false
    if (!conversation) return
    state.value = 'loading'
    const outcome = await load(conversation).then(
      () => 'ready' as const,
      (failure) => {
        console.error(failure)
        return 'failed' as const
      },
    )
    if (conversation === open) state.value = outcome
  }

  async function older() {
    const [first] = records.value
    if (!open || !first || !hasMore || loadingOlder.value) return
    const conversation = open
    loadingOlder.value = true
    await load(conversation, first.sentTime).catch(console.error)
    if (conversation === open) loadingOlder.value = false
  }

  const again = () => begin(open)
  // Only a line that comes back by itself brings what was missed.
  watch(messaging.ended, (code) => {
    if (code && open) state.value = 'failed'
  })
  watch(messaging.isConnect, (stands) => void (stands && state.value === 'failed' && again()))
  bus.on('messages', (messages) => {
    const own = messages.filter((message) => isSame(message, open))
    if (!open || !own.length) return
    // What arrives alone would pass for all that was said.
    if (state.value === 'failed') void again()
    else {
      add(own)
      // Marks for what the user writes on another device would use up the messages that the provider takes from them.
      if (own.some(({ messageDirection }) => messageDirection === 2)) void markRead(open)
    }
  })
  bus.on('messageSent', (message) => isSame(message, open) && add([message]))

  return proxyRefs({ records, grewUpwards, state, loadingOlder, begin, older, again })
}
