import type { ChatMessage, ProjectCard } from '#contract/records/chat'

/** The project that a message shows as a card. It travels in a message of text. */
export function projectIn({ messageType, content }: Pick<ChatMessage, 'messageType' | 'content'>) {
  const card = content.content as ProjectCard | string | null | undefined
  if (messageType !== 'RC:TxtMsg' || typeof card !== 'object' || !card) return undefined
  return card.type === 'project' || content.extra === 'project' ? card : undefined
}

const text = (value: unknown) => (typeof value === 'string' ? value : '')

/** The last message in the list of conversations. */
export function previewOf(message: ChatMessage | null) {
  if (!message) return ''
  const { messageType, content } = message
  if (messageType === 'ST:GrpNtf') return '系统消息'
  if (messageType === 'RC:ImgTextMsg' && content.content === 'good') return '商品消息'
  if (messageType === 'RC:ImgTextMsg' && content.content === 'order') return '订单消息'
  const project = projectIn(message)
  if (project) return `项目消息 - ${project.name}`
  if (messageType === 'RC:HQVCMsg') return '[语音]'
  return content.imageUri ? '[图片]' : text(content.content)
}

const kinds: Record<string, string> = {
  'RC:ImgMsg': '图片',
  'RC:HQVCMsg': '视频',
  'RC:GrpNtf': '通知',
  'ST:GrpNtf': '系统消息',
}

/** The latest messages on the home page call some kinds by other names. */
export function describe(message: ChatMessage) {
  const { messageType, content } = message
  const project = projectIn(message)
  if (project) return `项目消息 - ${project.name}`
  if (messageType === 'RC:TxtMsg') return text(content.content)
  if (messageType === 'RC:ImgTextMsg' && content.content === 'good') return '素材'
  if (messageType === 'RC:ImgTextMsg' && content.content === 'order') return '订单'
  return kinds[messageType] ?? '其他消息'
}
