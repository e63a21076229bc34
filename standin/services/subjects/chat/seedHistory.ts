/*
 * Builds message contents and a long private history between two people. `seedHistory` writes
 * messages and list entries directly, which lets it set times in the past and leave nothing
 * unread. Even positions are questions from `other`, odd ones are answers from `one`.
 */
import type { ChatMessage } from '#contract/records/chat'
import { drawn } from '../../http/addresses'
import type { World } from '../../world'

type Said = Pick<ChatMessage, 'messageType' | 'content'>

export const words = (content: string): Said => ({ messageType: 'RC:TxtMsg', content: { content } })
export const picture = (path: string): Said => ({
  messageType: 'RC:ImgMsg',
  content: { content: '', imageUri: drawn(path) },
})

const rooms = ['客厅', '主卧', '次卧', '书房', '厨房', '餐厅', '阳台', '玄关', '卫生间', '衣帽间']
const matters: [asked: string, answered: string][] = [
  ['的灯光是不是偏暗了？', '白天够用，晚上加一盏落地灯就好。'],
  ['的柜子能再做高一点吗？', '可以到顶，上面一格放换季的东西。'],
  ['的墙面用什么颜色好？', '和地板同一个色系，浅一度会更安静。'],
  ['的插座位置我标好了，您看看。', '看到了，床头再多留一个。'],
  ['的尺寸复核过了吗？', '昨天量过，和图纸差两公分，已经改了。'],
  ['的材料什么时候到？', '供应商说周四送，我会在现场。'],
  ['还需要做防水吗？', '需要，高度做到一米八。'],
  ['的效果图我很喜欢！', '太好了，那就按这一版往下走。'],
]

/** Two years of work together: what two people have said to each other, one message a few hours after the other. */
export function seedHistory({ messages, threads }: World, [one, other]: [number, number], count: number) {
  // Sorted by number, so that the pair gives the same key whoever is named first: 7 and 3 become
  // `3:7`.
  const thread = [one, other].sort((a, b) => a - b).join(':')
  const pause = 8 * 3_600_000
  let latestId = 0
  for (let index = 0; index < count; index++) {
    const subject = Math.floor(index / 2)
    // The added tenth shifts the matter whenever the rooms start over: subject 0 asks matter 0
    // about the first room, subject 10 asks matter 7 (31 % 8). A pairing comes back after 80
    // subjects.
    const [asked, answered] = matters[(subject * 3 + Math.floor(subject / 10)) % matters.length] ?? matters[0]!
    const line = index % 2 ? answered : `${rooms[subject % rooms.length]}${asked}`
    // Pairs of a question and its answer, a minute apart.
    const sentTime = Date.now() - (Math.ceil((count - index) / 2) * 2 * pause - (index % 2) * 60_000)
    // Index 21, 61, 101 and so on is a picture in place of the answer, so it comes from `one`.
    const { id } = messages.add({
      ...(index % 40 === 21 ? picture(`rooms/${index % 90}`) : words(line)),
      thread,
      conversationType: 1,
      senderId: index % 2 ? one : other,
      sentTime,
    })
    latestId = id
  }
  // Both lists point at the last message added, so this has to follow the loop.
  for (const userId of [one, other]) threads.add({ userId, thread, unread: 0, latestId, removed: false })
}
