import type { ChatMessage, ConversationId, ProjectCard } from '#contract/records/chat'
import type { Project } from '#contract/records/project'
import { messaging, MessagingFailure, notInGroup } from '@/core/messaging'
import { thumbnail } from '@/core/pictures'
import { toast } from '@/core/prompts'
import { draftOf, dropDraft } from './drafts'

/** A provider that doesn't answer must not keep the user from writing. */
const longest = 1000

async function base64Of(address: string) {
  const answer = await fetch(address)
  if (!answer.ok) throw new Error(`No thumbnail: ${answer.status}`)
  const bytes = new Uint8Array(await answer.arrayBuffer())
  let text = ''
  for (const byte of bytes) text += String.fromCharCode(byte)
  return btoa(text)
}

/** Sends messages, texts one at a time. `sent` hears of each that the provider has taken. */
export function useSending(sent: (message: ChatMessage, to: ConversationId) => void) {
  let running: symbol | undefined

  function begin() {
    const own = (running = Symbol())
    const end = () => {
      if (running === own) running = undefined
    }
    setTimeout(end, longest)
    return end
  }

  async function deliver(to: ConversationId, failed: string, send: () => Promise<ChatMessage>, end = begin()) {
    const draft = draftOf(to)
    try {
      const message = await send()
      dropDraft(to, draft)
      sent(message, to)
      return true
    } catch (failure) {
      console.error(failure)
      const isOut = failure instanceof MessagingFailure && failure.code === notInGroup
      toast('error', isOut ? '你已不在该群聊中！' : failed)
      return false
    } finally {
      end()
    }
  }

  /** True when the provider has taken it. */
  async function sendText(to: ConversationId, text: string) {
    const content = text.trim()
    if (running) return false
    if (content) return deliver(to, '消息发送失败，请重试', () => messaging.sendText(to, content))
    dropDraft(to, draftOf(to))
    return false
  }

  /** Done when the provider has the message; false when there is no such picture. */
  async function sendPicture(to: ConversationId, imageUri: string) {
    const end = begin()
    try {
      const content = await base64Of(thumbnail(imageUri))
      void deliver(to, '图片发送失败', () => messaging.sendPicture(to, { content, imageUri }), end)
      return true
    } catch (failure) {
      console.error(failure)
      end()
      toast('error', '图片发送失败')
      return false
    }
  }

  async function sendProject(to: ConversationId, { id, name, code, coverImageUrl, version }: Project) {
    const card: ProjectCard = { id, name, code, coverImageUrl, version, type: 'project' }
    if (!running) await deliver(to, '消息发送失败，请重试', () => messaging.sendProject(to, card))
  }

  return { sendText, sendPicture, sendProject }
}
