/*
 * Stocks the services market for designer and small stores. Titles, pictures and providers are
 * taken in turn by index, so a run over consecutive indexes spreads the offers among the stores.
 */
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import type { Service } from './records'

const offers = ['全屋效果图三日达', '上门量房与平面优化', '施工全程监理', '软装搭配方案', '灯光设计咨询', '样板间拍摄']
/**
 * `add` compares its state with this very object to decide on `recommend`, so an equal copy would
 * never be recommended.
 */
const published = { status: 4, hide: 1 } as const
/** What providers keep beside what is on the market: saved, taken down by the platform, under review. */
const others: Pick<Service, 'status' | 'hide'>[] = [
  { status: 2, hide: 0 },
  { status: 6, hide: 2 },
  { status: 3, hide: 0 },
]

export function seedServices({ services, orgs, users }: World) {
  const providers = orgs.where(({ type }) => type === 'DESIGNER_STORE' || type === 'SMALL_STORE')
  // At least 90, or three for a store: 40 stores give 120. Creation lies `count / 2 + 4` days
  // before the update, 49 days for a count of 90.
  const count = Math.max(90, providers.length * 3)
  const add = (index: number, state: Pick<Service, 'status' | 'hide'>) => {
    const title = offers[index % offers.length] ?? ''
    const orgId = providers[index % providers.length]?.id ?? 0
    const author = users.find((user) => user.orgId === orgId)?.nickname
    services.add({
      ...state,
      title,
      synopsis: '专业团队，按时交付，不满意可修改',
      imageInput: drawn(`rooms/${index + 60}`),
      content: `<h3>${title}</h3><p>由认证服务商提供，全程可在筑映中沟通与验收。</p><p><img src="${drawn(`rooms/${index + 61}`)}" alt=""></p>`,
      cid: String((index % 4) + 1),
      orgId,
      recommend: state === published && index % 2 === 0,
      createUser: author,
      createTime: daysAgo(count - index / 2 + 4),
      updateUser: author,
      updateTime: daysAgo((count - index) / 2),
    })
  }
  // Each store first gets one service in each unpublished state.
  for (const index of providers.keys()) for (const state of others) add(index, state)
  for (let index = 0; index < count; index++) add(index, published)
}
