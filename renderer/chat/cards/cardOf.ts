/*
 * Chooses the component that draws a chat message. Projects are recognised first, by `projectIn`;
 * then the message type decides, except for image-text messages, where the content tells goods
 * from orders. Whatever matches nothing gives `undefined`, so callers must cope with a message
 * that has no card.
 */
import type { Component } from 'vue'
import type { ChatMessage } from '#contract/records/chat'
import { projectIn } from '../talk/describe'
import GoodsMessage from './GoodsMessage.vue'
import NoticeMessage from './NoticeMessage.vue'
import OrderMessage from './OrderMessage.vue'
import PictureMessage from './PictureMessage.vue'
import ProjectMessage from './ProjectMessage.vue'
import VoiceMessage from './VoiceMessage.vue'
import WordMessage from './WordMessage.vue'

const cards: Record<string, Component> = {
  'RC:TxtMsg': WordMessage,
  'RC:ImgMsg': PictureMessage,
  'RC:HQVCMsg': VoiceMessage,
  'ST:GrpNtf': NoticeMessage,
}

/** Draws a message; nothing does for kinds that this application doesn't know. */
export function cardOf(message: ChatMessage): Component | undefined {
  const { messageType, content } = message
  // This must come before the table: a project can travel as `RC:TxtMsg` and would be drawn as
  // plain words.
  if (projectIn(message)) return ProjectMessage
  if (messageType !== 'RC:ImgTextMsg') return cards[messageType]
  return { good: GoodsMessage, order: OrderMessage }[String(content.content)]
}
