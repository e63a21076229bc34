import { drawn } from '../../http/addresses'
import type { World } from '../../world'
import { seedLabels } from './seedLabels'

/** Brands with the letters of their model numbers, what they make, and whose they are. */
const brands = `
木语 MY 家具 木语家居
拾木 SM 家具 木语家居
和橡 HX 家具 木语家居
北窗 BC 家具 北窗家具
松间 SG 家具 北窗家具
暖砂 NS 家具 北窗家具
光屿 GY 灯具 光屿照明
昼白 ZB 灯具 光屿照明
云织 YZ 布艺 云织布艺
棉序 MX 布艺 云织布艺
青瓷 QC 饰品 青瓷器物
枝上 ZS 饰品 青瓷器物
拾光 SG 饰品 拾光小店
石见 SJ 瓷砖 石见瓷砖
岩页 YE 瓷砖 石见瓷砖
砖语 ZY 瓷砖 石见瓷砖
橡里 XL 地板 橡里地板
素壁 SU 地板 橡里地板
清沐 QM 厨卫 清沐卫浴
水岸 SA 厨卫 清沐卫浴
居澄 JC 电器 居澄电器
静厨 CK 电器 居澄电器
轻框 QK 门窗 轻框门窗
山隐 SN 门窗 轻框门窗
青禾 QH 方案 青禾设计
南屿 NY 方案 南屿设计
`
  .trim()
  .split('\n')
  .map((line) => {
    const [name = '', letters = '', makes = '', org = ''] = line.split(' ')
    return { name, letters, makes, org }
  })

/** Ids of brands are their places in the list, from 1. */
export const brandNames = brands.map(({ name }) => name)
export const lettersOf = (id: number) => brands[id - 1]?.letters ?? ''

const makers: Record<string, string> = {
  沙发座椅: '家具',
  桌几: '家具',
  床具: '家具',
  柜架: '家具',
  灯具: '灯具',
  布艺软装: '布艺',
  布料皮革: '布艺',
  饰品摆件: '饰品',
  绿植花艺: '饰品',
  瓷砖: '瓷砖',
  石材: '瓷砖',
  木地板: '地板',
  墙面: '地板',
  厨房卫浴: '厨卫',
  家用电器: '电器',
  门窗楼梯: '门窗',
  金属玻璃: '门窗',
}

/** Who makes what such a category holds; whole rooms come from design companies. */
export const makersOf = (category: string) =>
  brands.flatMap(({ makes }, index) => (makes === (makers[category] ?? '方案') ? [index + 1] : []))

export function seedBrands(world: World) {
  const { brands: kept, orgs, users } = world
  const designers = orgs.where(({ type }) => type === 'DESIGNER_STORE').map(({ id }) => id)
  for (const [index, { name, org }] of brands.entries()) {
    const orgId = orgs.find(({ shortName }) => shortName === org)?.id
    const { id } = kept.add({
      brandName: name,
      brandLogo: drawn(`brands/${index + 1}`),
      orgId,
      ownerId: users.find((user) => user.orgId === orgId)?.id,
      categoryIds: [],
      partnerIds: index % 4 ? [] : designers,
      recommend: index % 3 !== 2,
      status: 4,
    })
    seedLabels(world, id)
  }
}
