/*
 * Fills the message centre with conversations that hang together with the rest of the data. A long
 * history goes straight into the collections, while the newer messages go through `chats.send`.
 * Four groups follow: one for a project and three that consult about a product, a note and a
 * service. Each group is stored first, since its id is the target of its messages and part of its
 * order numbers. For groups that consult, `seedOrders` adds orders, and the first of them is shown
 * as a card in the talk.
 */
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { ConversationType } from '#contract/records/chat'
import { drawn, here } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { rongCloudUid } from '../account/views'
import { conversations } from './conversations'
import type { Group } from './records'
import { picture, seedHistory, words } from './seedHistory'
import { voice } from './seedVoice'

/**
 * `seed` looks up accounts, projects, notes, products and services instead of making them, so they
 * have to be in the world before it runs.
 */
export const after = ['account', 'projects', 'community', 'mall']

/** Something to read in the message centre: private talks, a project's group, and groups that consult. */
export function seed(world: World) {
  const { groups, users, projects, notes, products, services, replies } = world
  const userWith = (phone: string) => {
    const account = world.accounts.find((account) => account.phone === phone)
    return users.find(({ accountId }) => accountId === account?.id)
  }
  const [designer, friend, partner, blogger] = ['13800000001', '13800000002', '13800000003', '13800000007'].map(
    userWith,
  )
  // Everything below needs all four people. If one is missing, nothing is seeded, not even the
  // quick replies.
  if (!designer || !friend || !partner || !blogger) return

  seedHistory(world, [designer.id, partner.id], 2000)
  const chats = conversations(world)
  const say = (from: number, conversationType: ConversationType, targetId: string, said: ReturnType<typeof words>) =>
    chats.send(from, { conversationType, targetId }, said)

  // Goes with `speakers` by position: the third entry, the picture, is the designer's. A line
  // added here needs its speaker there, or it falls to the designer.
  const talk = [
    words('您好，客厅的沙发可以换成浅色的吗？'),
    words('可以的，我今天更新一版效果图。'),
    picture('rooms/12'),
    words('太好了，就是这个感觉。阳台也想加一张小桌子，最好能折叠，平时靠墙收起来，朋友来的时候再打开。'),
    words('收到，晚上发给您看。'),
  ]
  const speakers = [friend, designer, designer, friend, designer]
  for (const [index, said] of talk.entries()) {
    const from = speakers[index] ?? designer
    // A private talk is addressed to the other person, so the target changes with whoever speaks.
    say(from.id, 1, rongCloudUid(from === friend ? designer.id : friend.id), said)
  }
  mkdirSync(join(world.files, 'voices'), { recursive: true })
  for (const duration of [3, 5]) {
    // The file has to lie where `remoteUrl` points. At 8,000 bytes a second and a header of 44,
    // the one of 3 seconds has 24,044 bytes.
    writeFileSync(join(world.files, `voices/${duration}.wav`), voice(duration))
    const remoteUrl = `${here}/files/voices/${duration}.wav`
    say(friend.id, 1, rongCloudUid(designer.id), { messageType: 'RC:HQVCMsg', content: { remoteUrl, duration } })
  }

  const project = projects.find(({ ownerId, status }) => ownerId === designer.id && status === 1)
  const [product, service] = [products.all()[0], services.all()[0]]
  const note = notes.find(({ brandId, status }) => !brandId && status === 1)
  // An id of 0 stands in when the product, note or service was not found; the group is made all
  // the same, with a general name.
  const asksAbout = (kind: NonNullable<Group['about']>['kind'], id = 0, inquirerId = friend.id) => ({
    about: { kind, id, inquirerId },
  })
  // The order counts: the project's group is first and has no `about`, and index 1, the product's,
  // is picked out twice in the loop below.
  const subjects = [
    { name: `${project?.name ?? '新家'}沟通群`, projectId: project?.id },
    { name: product?.storeName ?? '商品咨询', ...asksAbout('WHOLESALE_PRODUCT', product?.id, blogger.id) },
    { name: note?.title ?? '笔记咨询', ...asksAbout('NOTE_ARTICLE', note?.id) },
    { name: service?.title ?? '服务咨询', ...asksAbout('SERVICE_MARKET', service?.id) },
  ]
  for (const [index, subject] of subjects.entries()) {
    // The blogger joins the second group alone, being the one who asks there; in the others it is
    // the friend.
    const group = groups.add({
      ...subject,
      portraitUri: drawn(`rooms/${index + 1}`),
      ownerId: designer.id,
      memberIds: [designer, friend, partner, ...(index === 1 ? [blogger] : [])].map(({ id }) => id),
    })
    const target = String(group.id)
    const asking = users.get(group.about?.inquirerId ?? friend.id) ?? friend
    chats.announce(group.id, designer.id, 'Create')
    say(asking.id, 3, target, words('大家好，有问题我就在这里问啦。'))
    // The project's group gets no cards and no orders. Without a product there is nothing to put
    // on a card, so then no group gets any.
    if (group.about && product) {
      const card = { title: product.storeName, imageUri: product.image, url: String(product.versions[0].price) }
      // Both orders are stored, but just the first goes on a card. Its product is the one on the
      // card, as `seedOrders` takes position 0 for it.
      const [order] = seedOrders(world, group, asking)
      const special = (content: object) =>
        say(asking.id, 3, target, { messageType: 'RC:ImgTextMsg', content: { ...content } })
      if (index === 1) special({ ...card, content: 'good', extra: JSON.stringify({ productId: product.id }) })
      // `seedOrders` returns one order for each of its two states, so the first is there.
      const { orderId, payPrice } = order!
      const paid = { status: '待收货', url: String(payPrice), extra: JSON.stringify({ orderId }) }
      special({ ...card, content: 'order', ...paid })
    }
    say(partner.id, 3, target, words('没问题，随时沟通。'))
  }
  for (const message of ['您好，请问有什么可以帮您？', '方案已更新，请查看。', '稍后回复您。']) {
    replies.add({ lxuUid: designer.id, message })
  }
}

/** Orders of who consults, in different states. */
function seedOrders(
  { goodsOrders, products, brands }: World,
  group: Group,
  customer: { id: number; realName: string },
) {
  const states = [
    { status: 1, refundStatus: 0 },
    { status: 0, refundStatus: 1 },
  ] as const
  return states.map((state, index) => {
    // The first is for what its card in the conversation shows.
    const product = products.all()[group.id * index]
    // The second order takes the product at the position of the group's id. A short list may have
    // none there: the price is then 0, the payment 30 for postage alone, and the texts below fall
    // back too.
    const price = product?.versions[0].price ?? 0
    const brand = brands.get(product?.brandId ?? 0)
    // Ten numbers are set aside for each group, so that orders of different groups never share
    // one: group 2 gets those ending in 20 and 21.
    return goodsOrders.add({
      ...state,
      orderId: `LX2026${String(group.id * 10 + index).padStart(8, '0')}`,
      userId: customer.id,
      groupId: group.id,
      paid: true,
      proTotalPrice: price,
      payPrice: price + 30,
      payPostage: 30,
      payTypeStr: '微信支付',
      shippingType: 1,
      mark: index ? '' : '周末送货，请提前一天打电话',
      outTradeNo: `42000026${String(group.id * 10 + index).padStart(12, '0')}`,
      createTime: daysAgo(6 - index),
      payTime: daysAgo(6 - index),
      deliverTime: index ? '' : daysAgo(4),
      userAddress: '浙江省杭州市滨江区江南大道 288 号 3 幢 1201 室',
      realName: customer.realName,
      userPhone: '13800000002',
      orderInfoList: [
        {
          brandLogUrl: brand?.brandLogo ?? drawn('brands/1'),
          brandName: brand?.brandName ?? '',
          image: product?.image ?? '',
          storeName: product?.storeName ?? '',
          productName: product?.storeName ?? '',
          productId: product?.id ?? 0,
          sku: product?.versions[0].suk ?? '',
          price,
          payNum: 1,
          cartNum: 1,
        },
      ],
    })
  })
}
