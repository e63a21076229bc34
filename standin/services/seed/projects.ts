/*
 * Lays out estates, design projects, show flats, tasks and reviews, computed from loop indexes by
 * remainders, so that the mix is the same at each fresh start while dates count back from the
 * present. Organisations have to exist before the estates, and users and estates before the
 * projects, since these lists are read once at the beginning. Projects and flats both take home,
 * house type and region from place(), and get their code in a second write.
 */
import { here } from '../http/addresses'
import type { HouseType } from '../model/estates'
import { blankProject } from '../model/projectForm'
import { flatStates, timeText } from '../model/projects'
import { regionText } from '../model/regions'
import { sharedAssistants } from '../model/roles'
import type { World } from '../model/world'

const drawn = (path: string) => `${here}/pictures/${path}.svg`
const daysAgo = (days: number) => timeText(new Date(Date.now() - days * 86_400_000))

const gardens = [
  '云栖里',
  '观澜府',
  '江语城',
  '拾光里',
  '望潮名邸',
  '青枫雅苑',
  '湖畔天序',
  '星河湾',
  '锦绣堂',
  '梧桐公馆',
  '映月台',
  '春风里',
]
/**
 * Province, city and area code, in this order. Twelve garden names over six places keep the phases
 * of a garden in one district: indexes 0, 12 and 24 all take the first row. The 6 is written out
 * where rows are picked, so a seventh row needs a change there too.
 */
const places = [
  [330000, 330100, 330108],
  [330000, 330100, 330106],
  [310000, 310100, 310115],
  [320000, 320500, 320508],
  [440000, 440100, 440106],
  [510000, 510100, 510104],
] as const
const styles = ['现代简约', '奶油风', '新中式', '侘寂', '轻法式', '原木风', '意式极简']

/** Estates with their house types. */
export function seedEstates({ estates, orgs }: World) {
  const designers = orgs.where(({ type }) => type !== 'SYSTEM_STORE').map(({ id }) => id)
  const kinds = [
    ['A户型', 89],
    ['B户型', 108],
    ['C户型', 128],
    ['D户型', 143],
  ] as const
  // Three rounds through the twelve names, told apart by their suffix: index 14 is gardens[2] with
  // the second suffix, 江语城二期.
  for (let index = 0; index < 36; index++) {
    const [provinceCode, cityCode, areaCode] = places[index % 6] ?? places[0]
    estates.add({
      name: `${gardens[index % 12]}${['', '二期', '三期'][Math.floor(index / 12)]}`,
      address: `${['滨江大道', '文苑路', '金鸡湖路'][index % 3]}${100 + index * 7}号`,
      provinceCode,
      cityCode,
      areaCode,
      coverImageUrl: drawn(`estates/${index + 1}`),
      decorationStandard: index % 3 ? '2' : '1',
      districtId: index % 2 ? 2 : 1,
      approveStatus: index % 9 === 8 ? 1 : 2,
      houseTypes: kinds.map(([name, area], kind): HouseType => {
        // Ten ids are set aside for each estate and four are used, so none collide: index 14 with
        // kind 1 gives 142, with an area of 108 + 4 = 112.
        return {
          id: index * 10 + kind + 1,
          name,
          area: area + (index % 5),
          housePlanUrl: drawn(`plans/${index * 4 + kind}`),
        }
      }),
      orgIds: designers,
    })
  }
}

/** Design projects in every state, and show flats on their way to publication. */
export function seedProjects(world: World) {
  const { projects, showFlats, reviews, users, estates, tasks, selected } = world
  const designers = users.where(({ role }) => role === 'DESIGNER')
  const [first, ...others] = designers
  if (!first) return
  const clients = users.where(({ role }) => role === 'USERS')
  const advisors = users
    .where(({ role }) => role === 'SHIZHUANG_GUWEN' || role === 'CLIENT_MANAGER')
    .map(({ id }) => id)
  const homes = estates.all()

  const place = (index: number) => {
    const home = homes[index % homes.length]
    const type = home?.houseTypes[index % 4]
    const codes = { provinceCode: home?.provinceCode, cityCode: home?.cityCode, areaCode: home?.areaCode }
    // Object.values gives the codes in the order of the literal above; reordering that would
    // change what regionText receives.
    const geoName = regionText(...Object.values(codes)) + (home?.address ?? '')
    return { home, type, fields: { ...codes, geoId: home?.areaCode, geoName, detailAddress: home?.address ?? '' } }
  }

  // Later spreads win, so `more` can replace any computed field, even assistIds, and then the
  // filter that keeps the owner out of them has no effect. States come in runs of three indexes:
  // 12 to 14 get 2, 15 to 17 get 0.
  function addProject(index: number, ownerId: number, more: object = {}) {
    const { home, type, fields } = place(index)
    const time = daysAgo(400 - (index % 400))
    const project = projects.add({
      ...blankProject,
      ...fields,
      name: `${home?.name}${type?.name}${styles[index % 7]}`,
      coverImageUrl: index % 11 === 5 ? '' : drawn(`rooms/${index + 1}`),
      version: index % 13 === 12 ? '1.0' : '1.1',
      type: (index % 10) + 1,
      status: [1, 1, 1, 1, 2, 0][Math.floor(index / 3) % 6] ?? 1,
      area: type?.area ?? 100,
      style: styles[index % 7] ?? '',
      projectProperty: home?.name ?? '',
      purchasePredictTime: `2027-0${(index % 9) + 1}`,
      description: '业主一家三口，喜欢自然光，希望客厅通透、收纳充足。',
      deliveryStatus: null,
      ownerId,
      assistIds: [...sharedAssistants, others[index % 7]?.id ?? first?.id ?? 0].filter((id) => id !== ownerId),
      materialList: [0, 1, 2, 3].map((item) => ({
        name: `素材${item + 1}`,
        url: drawn(`goods/${index + item}`),
        type: 0,
        dmId: 30001 + index + item,
        dmClass: 'mod',
      })),
      picList: [0, 1, 2].map((item) => ({
        name: `效果图${item + 1}.svg`,
        url: drawn(`rooms/${index + item}`),
        type: 2,
      })),
      createTime: time,
      updateTime: time,
      code: '',
      ...more,
    })
    // The code contains the id, which is known only after add; id 7 becomes LX-100007. Callers get
    // what change returns, so that their record carries the code.
    return projects.change(project, { code: `LX-${100000 + project.id}` })
  }

  // Of each three indexes the first goes to the first designer, and the second to another one with
  // the first as assistant. With no other designer, index % 0 is NaN, the lookup finds nothing and
  // the first designer owns them all.
  for (let index = 0; index < 420; index++) {
    const mine = index % 3 === 0
    const owner = mine ? first : others[index % others.length]
    const joined = index % 3 === 1 ? [first.id, ...sharedAssistants] : undefined
    const project = addProject(index, owner?.id ?? first.id, joined && { assistIds: joined })
    const client = clients[index % clients.length]
    // Both conditions meet at multiples of 15, from 0 to 405, so up to 28 projects are tied to a
    // client.
    if (mine && index % 5 === 0 && client) {
      const coDProjectHome = { id: project.id, lxuUid: client.id, readFlagPc: index % 2 === 0 }
      projects.change(project, { coDProjectHome, assistIds: [...project.assistIds, ...advisors] })
    }
    if (mine && index < 60) {
      for (const [State, Name] of ['确认平面布局', '挑选客厅沙发', '提交水电图'].entries()) {
        const Detail = [
          { UserName: first.realName, Time: project.createTime, Type: 'Text', Value: '<p>请在本周内完成。</p>' },
        ]
        tasks.add({ projectId: project.id, Name, State, Detail })
      }
    }
    // Ten projects get a child made from the next index. The parent is named by its record id,
    // since these extra records make ids and indexes drift apart.
    if (mine && index < 30)
      addProject(index + 1, first.id, { parentId: project.id, status: 1, name: `${project.name} 参考方案` })
  }
  const receiver = clients[0]?.id ?? first.id
  for (let index = 0; index < 6; index++) {
    addProject(index + 500, receiver, { status: 1, deliveryStatus: 0, makerId: first.id })
    addProject(index + 520, first.id, { status: 1, deliveryStatus: 2, originallyDeliveryLxuId: receiver })
  }
  const current = projects.find(({ ownerId, status }) => ownerId === first.id && status === 1)
  if (current) selected.add({ id: first.id, projectId: current.id, type: 1 })

  const { draft, designing, underReview, published, rejected } = flatStates
  for (let index = 0; index < 240; index++) {
    const { home, type, fields } = place(index)
    const owner = index % 3 === 0 ? first : (others[index % others.length] ?? first)
    // Seven states against owners in threes: 3 and 7 share no factor, so the first designer gets
    // each state too, such as published at index 0, under review at 3, rejected at 12 and draft at
    // 18.
    const status = [published, designing, published, underReview, draft, rejected, designing][index % 7] ?? draft
    const time = daysAgo(300 - index)
    const flat = showFlats.add({
      ...blankProject,
      ...fields,
      name: `${home?.name}${type?.name}${styles[(index + 3) % 7]}样板间`,
      coverImageUrl: drawn(`rooms/${index + 200}`),
      status,
      area: type?.area ?? 100,
      style: styles[(index + 3) % 7] ?? '',
      houseId: home?.id,
      houseTypeId: type?.id,
      houseTypeName: type?.name,
      decorationStandard: home?.decorationStandard,
      description: '以自然材质与柔和光线，呈现可直接入住的家。',
      ownerId: owner.id,
      assistIds: index % 4 === 1 ? [first.id, ...sharedAssistants] : sharedAssistants,
      createTime: time,
      updateTime: time,
      code: '',
    })
    showFlats.change(flat, { code: `YB-${flat.id}` })
    // Relies on the order of the state numbers: draft and designing have to stay below
    // underReview, or they would get a review without an outcome.
    if (status < underReview) continue
    const outcome = ({ [underReview]: 0, [published]: 2, [rejected]: 1 } as const)[status as 2 | 3 | 4]
    // Outcome 0 is falsy, so a flat that is still under review gets no auditTime.
    reviews.add({ modeRoomId: flat.id, status: outcome, createTime: time, auditTime: outcome ? time : undefined })
  }
}
