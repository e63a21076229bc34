/*
 * Gives each hosting organisation 36 activities, stored as notes with a `campaign`, together with
 * sign-ups, likes and collections by guests. Names, places, states and numbers of guests follow
 * from the index instead of chance, so the same users lead to the same set, apart from the dates.
 * The note is added first, because sign-ups and bonds refer to its id.
 */
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import type { User } from '../account/records'
import { noteStates } from '../community/records'

const events = [
  ['周末试装体验日', '试装,亲子', '走进自己的新家，两小时看到全屋效果。'],
  ['软装搭配公开课', '软装,公开课', '从一块布料开始，学会给客厅配色。'],
  ['邻里开放厨房', '邻里,美食', '在样板间的厨房里，做一顿饭，交几个朋友。'],
  ['新房验收陪同日', '验收', '带上户型图，工程师陪您逐项检查。'],
  ['设计师面对面', '设计师,咨询', '三位设计师现场解答，每户三十分钟。'],
  ['旧物新生市集', '市集,环保', '把闲置的家具带来，换一件喜欢的带走。'],
  ['全屋收纳工作坊', '收纳', '按动线整理，小户型也有放得下的地方。'],
] as const
const places = [
  ['浙江省', '杭州市', '萧山区', '钱江世纪城奔竞大道 88 号拾光家居生活馆'],
  ['浙江省', '杭州市', '滨江区', '江南大道 1088 号奥体邻里中心二楼'],
] as const

/** A full hour, so many days from today. */
const at = (days: number, hour: number) => `${daysAgo(-days).slice(0, 10)} ${String(hour).padStart(2, '0')}:00:00`

/** Activities in every state for each administrator of a shop or a business circle, with their guests. */
export function seedActivities(world: World) {
  // Keyed by organisation, so each gets one set; where two users run the same one, the later in
  // the list is the host.
  const hosts = new Map(
    world.users
      .where(({ role }) => ['SMALL_ADMIN', 'BUSS_DISTRICT_ADMINS'].includes(role))
      .map((user) => [user.orgId, user]),
  )
  const guests = world.users.where(({ role }) => ['INDIVIDUAL_MEMBER', 'USERS'].includes(role))
  for (const host of hosts.values()) {
    for (let index = 0; index < 36; index++) invite(world, host, guests, index)
  }
}

function invite({ notes, signUps, bonds }: World, host: User, guests: User[], index: number) {
  const [name, campaignTag, text] = events[index % events.length]!
  const [province, city, district, address] = places[index % places.length]!
  // With 36 activities over seven events, rounds go from 0 to 5, which the six numerals below just
  // cover. Round 0 keeps the bare name, round 1 is the second.
  const round = Math.floor(index / events.length)
  const { published, withdrawn, draft } = noteStates
  const status = [published, published, published, draft, published, withdrawn][index % 6]!
  /** Days until it takes place: the newest lie ahead. */
  const day = (index - 33) * 7
  // Three weeks before the activity: index 35 takes place in 14 days, so it was created 7 days
  // ago.
  const createTime = daysAgo(21 - day)
  const { id } = notes.add({
    title: round ? `${name}第${'一二三四五六'[round]}期` : name,
    desc: `<p>${text}</p><p><img src="${drawn(`rooms/${index + 50}`)}" alt=""></p><p>到店即可签到，请提前十分钟到场。</p>`,
    coverUrl: drawn(`rooms/${index + 50}`),
    type: 1,
    nodeSource: '1',
    status,
    authorId: host.id,
    orgId: host.orgId,
    tagIds: [],
    productIds: [],
    createTime,
    updateTime: createTime,
    campaign: {
      campaignTag,
      campaignStartTime: at(day, 14),
      campaignEndTime: at(day, 17),
      signupStartTime: at(day - 14, 9),
      signupEndTime: at(day - 1, 18),
      province,
      city,
      district,
      address,
      pageViews: status === draft ? 0 : 40 + ((index * 53) % 400),
    },
  })
  if (status === draft) return
  // Between 0 and 30 guests: index 1 asks for 13, index 5 for 65 % 31 = 3, index 0 for none.
  for (const [place, guest] of guests.slice(0, (index * 13) % 31).entries()) {
    const inviterId = place % 3 ? host.id : undefined
    signUps.add({ noteId: id, userId: guest.id, inviterId, createTime: daysAgo(20 - day - place / 8) })
    // Guests in odd places react: place 1 likes the activity, place 3 collects it.
    if (place % 2) bonds.add({ userId: guest.id, kind: place % 4 > 1 ? 'collect' : 'like', of: 'note', target: id })
  }
}
