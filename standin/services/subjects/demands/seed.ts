/*
 * Fills the world with sample needs, quotes and demands for the first user's projects. The needs
 * come first, because the demands are cut from the current project's rows by category. Each demand
 * then gets a child demand and one line per need, just as a release does, but with a start in the
 * past. Notices come last, since they refer to the demands and lines made before. Rows vary by
 * remainders of their index and not by chance, so the same index gives the same kind, price and
 * gaps.
 */
import type { QuoteType } from '#contract/records/quote'
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { supplierUserOf } from '../account/companies'
import { firstUserId } from '../account/records'
import type { Need } from './records'
import { seedNotices } from './seedNotices'
import { seedServices } from './seedServices'

/**
 * The seed reads projects, users, organisations and mall products, so these have to be there
 * before it runs.
 */
export const after = ['projects', 'mall', 'platform']

const spaces = ['客厅', '餐厅', '主卧', '次卧', '书房', '厨房', '卫生间', '阳台']
const groups = ['软装组', '硬装组', '灯光组']
type Size = [length: number, width: number, height: number]
/** What homes need, with the category that it is asked for under, its drawing, and its size where it comes in one. */
const kinds: [name: string, category: string, unit: string, price: number, drawing: string, size?: Size][] = [
  ['布艺沙发', 'SOFA', '件', 4800, 'sofa-8fa89b', [2100, 950, 820]],
  ['实木床', 'BED', '张', 3600, 'bed-b98d5f', [2050, 1850, 1050]],
  ['落地灯', 'LAMP', '盏', 560, 'floorLamp-c9a86a', [400, 400, 1600]],
  ['电视柜', 'CABINET', '件', 1980, 'sideboard-a9794c', [1800, 400, 450]],
  ['单椅', 'TABLE', '把', 890, 'armchair-c98b6b', [720, 760, 800]],
  ['通铺地砖', 'TILE', '片', 128, 'marble-d8d2c6', [800, 800, 10]],
  ['遮光窗帘', 'CURTAIN', '幅', 640, 'curtain-9aa7b5', [3000, 10, 2700]],
  ['花瓶', 'DECOR', '件', 168, 'vase-7f9fb0', [160, 160, 320]],
  ['橡木地板', 'FLOOR', '平方米', 268, 'planks-b98a58', [1200, 190, 15]],
  ['定制衣柜', 'LOCAL_CUSTOM', '平方米', 980, 'wardrobe-d9c6a8'],
  ['断桥铝窗', 'LOCAL_WINDOW', '平方米', 760, 'window-8b949b'],
  ['水电改造', 'LOCAL_SHIGONG', '项', 12000, 'sink-e6e6e2'],
  ['软装方案', 'LOCAL_DESIGNE', '项', 3000, 'cushion-c7a17f'],
]
const materials: Record<string, string> = { SOFA: '棉麻', CURTAIN: '棉麻', BED: '橡木', CABINET: '橡木', TABLE: '橡木' }
const looks = ['云朵', '原野', '暖阳', '静谧', '山岚', '知木', '浮光', '素心']

/** The project that the first user works on has a whole home's bill, his others a few lines. */
export function seed(world: World) {
  const { projects, users, selected, products, quotes, addresses } = world
  const [current, ...others] = projects.where(({ ownerId, status }) => ownerId === firstUserId && status === 1)
  const shops = users.where(({ role }) => role === 'SMALL_ADMIN')
  // Without a project of status 1 nothing is added, as all that follows hangs on it.
  if (!current) return
  seedNeeds(world, current.id, 300)
  for (const { id } of others.slice(0, 8)) seedNeeds(world, id, 12)
  for (const project of [current, ...others.slice(0, 8)])
    projects.change(project, { assistIds: [...project.assistIds, ...shops.map(({ id }) => id)] })
  for (const { id } of shops) selected.add({ id, projectId: current.id, type: 2 })

  // These are wholesale goods in the cart: the sku is the product's own id and there is no lineId,
  // which keeps them apart from quotes given for a demand.
  for (const { id, buyType } of products.all().slice(0, 24)) {
    const quoteType = buyType === 2 ? 5 : 6
    quotes.add({
      projectId: current.id,
      productId: id,
      skuId: id,
      quoteType,
      quantity: 1,
      deleteFlag: false,
      delivered: true,
    })
  }
  const address = addresses.add({
    userId: firstUserId,
    province: '浙江省',
    city: '杭州市',
    district: '萧山区',
    provinceId: 330000,
    cityId: 330100,
    districtId: 330109,
    detail: '市心北路 88 号 2 幢 1001 室',
    realName: '林书瑶',
    phone: '13800000001',
    isDefault: true,
  })
  seedServices(world)
  for (const { id, shortName } of world.orgs.where(({ type }) => type === 'PROCURE_STORE'))
    world.quoteBrands.add({ supplierId: supplierUserOf(world, id)?.id ?? 0, brandName: shortName })
  const rows = world.needs.where(({ projectId }) => projectId === current.id)
  const ofCategory = (...wanted: string[]) =>
    rows.filter(({ productCategory = '' }) => wanted.includes(productCategory))
  // Rows with an empty category are left out too, as a release to the platform would refuse them.
  const ofPlatform = rows.filter(({ productCategory }) => productCategory && !productCategory.startsWith('LOCAL'))
  // Of the platform's suppliers and nearby: some are over, the others still take quotes.
  const asked: [type: 1 | 2, quoteType: QuoteType, needs: Need[], hoursAgo: number][] = [
    [2, 2, ofCategory('LOCAL_CUSTOM').slice(0, 4), 90],
    [2, 2, ofCategory('LOCAL_WINDOW').slice(0, 3), 6],
    [2, 3, ofCategory('LOCAL_DESIGNE').slice(0, 1), 80],
    [2, 4, ofCategory('LOCAL_SHIGONG').slice(0, 2), 8],
    [1, 1, ofPlatform.slice(0, 4), 100],
    [1, 1, ofPlatform.slice(4, 8), 5],
  ]
  const hour = 3_600_000
  // Quotes are taken for 72 hours. A demand from 90 hours ago has therefore been over for 18,
  // while one from 6 hours ago still has 66 to go.
  for (const [type, quoteType, wanted, hoursAgo] of asked) {
    const createdAt = Date.now() - hoursAgo * hour
    const demand = world.demands.add({
      projectId: current.id,
      source: 2,
      userId: shops[0]?.id ?? firstUserId,
      address,
      createTime: daysAgo(hoursAgo / 24),
    })
    const handler = type === 1 ? 'HY_PARTNER_STORE' : 'PROCURE_STORE'
    // Left unanswered on purpose of the later step: answerDemands looks for child demands older
    // than 15 seconds that are neither answered nor ended by somebody, so all of these are due at
    // its first call, even those whose time is over.
    const child = world.childDemands.add({
      demandId: demand.id,
      code: `XQ2026${String(demand.id).padStart(6, '0')}`,
      type,
      quoteType,
      orgId: world.orgs.find((org) => org.type === handler)?.id ?? 0,
      needIds: wanted.map(({ id }) => id),
      createdAt,
      endsAt: createdAt + 72 * hour,
      ended: false,
      answered: false,
    })
    // Quotes are made line by line, so a need without a line here would get none.
    for (const { id } of wanted) world.demandLines.add({ childDemandId: child.id, needId: id })
  }
  seedNotices(world)
}

function seedNeeds({ needs, products }: World, projectId: number, count: number) {
  for (let index = 0; index < count; index++) {
    // There are 13 kinds, so row 13 is a sofa again. The projects with 12 rows stop just before
    // the last kind and have no soft furnishing plan.
    const [name, productCategory, unit, price, drawing, size = []] = kinds[index % kinds.length]!
    // Each side grows by 0, 5, 10 or 15 percent: the sofa of row 13 is 2205 long instead of 2100.
    // Kinds without a size end up with 0 for all three.
    const [length = 0, width = 0, height = 0] = size.map((side) => Math.round(side * (1 + (index % 4) / 20)))
    // The remainders leave gaps that other code has to cope with. Row 16 is a cabinet by name but
    // has no category, so it can't be released. Row 4 has the price 0, for which quoteFor falls
    // back to 600. Row 7 has no scene. Row 3 fits three mall products, 50016 to 50018 if the mall
    // has at least 18; higher positions wrap round at the mall's size.
    const need: Omit<Need, 'id'> = {
      projectId,
      space: spaces[Math.floor(index / 3) % spaces.length],
      assistGroup: groups[index % 3] ?? '',
      productCategory: index % 17 === 16 ? '' : productCategory,
      imgUrl: drawn(`goods/${drawing}-${index}`),
      productName: `${looks[index % 8]}${name}`,
      attr: productCategory === 'SOFA' ? '三人位' : '',
      length,
      width,
      height,
      brand: index % 3 ? '' : '木语',
      materials: materials[productCategory] ?? '',
      price: index % 5 === 4 ? 0 : price,
      purchaseQuantity: (index % 4) + 1,
      quantity: (index % 3) + 1,
      unit,
      productDemand: index % 6 ? '' : '颜色与地板相近，请附实物照片',
      remark: index % 10 ? '' : '业主已看过样品',
      vrUuid: index % 8 === 7 ? undefined : `scene-${projectId}-${index}`,
      vrDeleteFlag: index % 8 === 7 ? null : index % 25 === 24,
      productIds: Array.from({ length: index % 6 }, (_, at) => ((index * 5 + at) % products.size) + 50_001),
    }
    needs.add(need)
  }
}
