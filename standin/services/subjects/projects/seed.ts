import { areaOf } from '#contract/estates'
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { sharedAssistants } from '../account/roles'
import { catalogueOf } from '../publishing/seedGoods'
import { blankProject } from './projectForm'
import { seedHome, styles } from './seedHomes'
import { seedTasks } from './seedTasks'

export const after = ['account', 'estates', 'publishing', 'community', 'mall']

const documents = [
  '原始户型图.dwg',
  '量房记录.pdf',
  '水电点位.xlsx',
  '客厅主材清单（业主确认版，含品牌、型号与到货时间）.docx',
]

/** Design projects in every state. */
export function seed(world: World) {
  const { projects, users, selected } = world
  const { goodsAt } = catalogueOf(world)
  const designers = users.where(({ role }) => role === 'DESIGNER')
  const [first, ...others] = designers
  if (!first) return
  const clients = users.where(({ role }) => role === 'USERS')
  const advisors = users
    .where(({ role }) => role === 'SHIZHUANG_GUWEN' || role === 'CLIENT_MANAGER')
    .map(({ id }) => id)

  function addProject(index: number, ownerId: number, more: object = {}) {
    const { home, type, fields } = seedHome(world, index)
    const time = daysAgo(400 - (index % 400))
    const project = projects.add({
      ...blankProject,
      ...fields,
      name: `${home?.name}${type?.name}${styles[index % 7]}`,
      coverImageUrl: index % 11 === 5 ? '' : drawn(`rooms/${index + 1}`),
      version: index % 13 === 12 ? '1.0' : '1.1',
      type: (index % 10) + 1,
      status: [1, 1, 1, 1, 2, 0][Math.floor(index / 3) % 6] ?? 1,
      area: areaOf(type) || 100,
      style: styles[index % 7] ?? '',
      projectProperty: home?.name ?? '',
      purchasePredictTime: `2027-0${(index % 9) + 1}`,
      description: '业主一家三口，喜欢自然光，希望客厅通透、收纳充足。',
      deliveryStatus: null,
      ownerId,
      assistIds: [...sharedAssistants, others[index % 7]?.id ?? first?.id ?? 0].filter((id) => id !== ownerId),
      materialList: [0, 1, 2, 3].map((item) => {
        const { goodsName: name, pictures, model, mqClassificationId } = goodsAt(index * 3 + item * 11)
        return { name, url: pictures[0] ?? '', type: 0, dmId: model.id, dmClass: model.class, mqClassificationId }
      }),
      picList: [0, 1, 2].map((item) => ({
        name: `效果图${item + 1}.svg`,
        url: drawn(`rooms/${index + item}`),
        type: 2,
      })),
      attachmentList: index % 3 ? [] : documents.map((name) => ({ name, url: drawn(`rooms/${index}`), type: 1 })),
      createTime: time,
      updateTime: time,
      code: '',
      ...more,
    })
    return projects.change(project, { code: project.code || `LX-${100000 + project.id}` })
  }

  for (let index = 0; index < 420; index++) {
    const mine = index % 3 === 0
    const owner = mine ? first : others[index % others.length]
    const joined = index % 3 === 1 ? [first.id, ...sharedAssistants] : undefined
    const project = addProject(index, owner?.id ?? first.id, joined && { assistIds: joined })
    const client = clients[index % clients.length]
    if (mine && index % 5 === 0 && client) {
      const coDProjectHome = { id: project.id, lxuUid: client.id, readFlagPc: index % 2 === 0 }
      projects.change(project, { coDProjectHome, assistIds: [...project.assistIds, ...advisors] })
    }
    if (mine && index < 60) seedTasks(world, project, [first.realName, client?.realName ?? ''])
    if (mine && index < 30) {
      for (const number of [1, 2, 3]) {
        const scheme = { parentId: project.id, status: 1, code: `${project.code}-${number}` }
        addProject(index + number, first.id, { ...scheme, name: `${project.name} 参考方案${number}` })
      }
    }
  }
  // Clients keep what they like, for their designers to see.
  const liked = { note: world.notes.where(({ status }) => status === 1), product: world.products.all() }
  for (const [index, { id: userId }] of clients.entries()) {
    for (const of of ['note', 'product'] as const)
      for (const { id: target } of liked[of].slice(index * 4, index * 4 + 8))
        world.bonds.add({ userId, kind: 'collect', of, target })
  }
  const receiver = clients[0]?.id ?? first.id
  for (let index = 0; index < 6; index++) {
    addProject(index + 500, receiver, { status: 1, deliveryStatus: 0, makerId: first.id })
    addProject(index + 520, first.id, { status: 1, deliveryStatus: 2, originallyDeliveryLxuId: receiver })
  }
  const album = Array.from({ length: 400 }, (_, index) => ({
    name: `第${index + 1}张`,
    url: drawn(`rooms/${index + 1}`),
    type: 2 as const,
  }))
  addProject(1, first.id, { status: 1, name: '四百张照片的老宅改造', picList: album })
  const current = projects.find(({ ownerId, status }) => ownerId === first.id && status === 1)
  if (current) selected.add({ id: first.id, projectId: current.id, type: 1 })
}
