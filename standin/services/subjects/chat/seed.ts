import { here } from '../../http/addresses'
import type { World } from '../../world'
import { rongCloudUid } from '../account/views'
import { conversations } from './conversations'

export const after = ['account', 'projects', 'community', 'mall']

/** Something to read in the message centre: private talks, a project's group, and groups that consult. */
export function seed(world: World) {
  const { groups, users, projects, notes, products, replies } = world
  const chats = conversations(world)
  const [designer, friend, partner] = ['13800000001', '13800000002', '13800000003'].map((phone) => {
    const account = world.accounts.find((account) => account.phone === phone)
    return users.find(({ accountId }) => accountId === account?.id)
  })
  if (!designer || !friend || !partner) return

  const say = (from: number, conversationType: 1 | 3, targetId: string, content: string) =>
    chats.send(from, { conversationType, targetId }, { messageType: 'RC:TxtMsg', content: { content } })

  const lines = [
    '您好，客厅的沙发可以换成浅色的吗？',
    '可以的，我今天更新一版效果图。',
    '太好了，阳台也想加一张小桌子。',
    '收到，晚上发给您看。',
  ]
  for (const [index, line] of lines.entries()) {
    const [from, to] = index % 2 ? [designer, friend] : [friend, designer]
    say(from.id, 1, rongCloudUid(to.id), line)
  }

  const project = projects.find(({ ownerId, status }) => ownerId === designer.id && status === 1)
  const memberIds = [designer.id, friend.id, partner.id]
  const subjects = [
    { name: `${project?.name ?? '新家'}沟通群`, projectId: project?.id },
    {
      name: products.all()[0]?.storeName ?? '商品咨询',
      about: { kind: 'WHOLESALE_PRODUCT', id: products.all()[0]?.id ?? 0, inquirerId: friend.id },
    },
    {
      name: notes.all()[0]?.title ?? '笔记咨询',
      about: { kind: 'NOTE_ARTICLE', id: notes.all()[0]?.id ?? 0, inquirerId: friend.id },
    },
  ] as const
  for (const [index, subject] of subjects.entries()) {
    const group = groups.add({
      ...subject,
      portraitUri: `${here}/pictures/rooms/${index + 1}.svg`,
      ownerId: designer.id,
      memberIds,
    })
    chats.announce(group.id, designer.id, 'Create')
    say(friend.id, 3, String(group.id), '大家好，有问题我就在这里问啦。')
    say(partner.id, 3, String(group.id), '没问题，随时沟通。')
  }
  for (const message of ['您好，请问有什么可以帮您？', '方案已更新，请查看。', '稍后回复您。']) {
    replies.add({ lxuUid: designer.id, message })
  }
}
