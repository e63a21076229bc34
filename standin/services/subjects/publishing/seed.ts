import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import type { Material } from './records'

export const after = ['account', 'projects']

const brandNames = ['木语', '石见', '云织', '光屿', '拾木', '青瓷', '和橡', '素白', '北窗', '山隐', '松间', '暖砂']

function seedBrands({ brands, orgs, users }: World) {
  const suppliers = orgs.where(({ type }) => type === 'SUPPLIER_STORE')
  for (let index = 0; index < 36; index++) {
    const orgId = suppliers[index % 6]?.id
    brands.add({
      brandName: `${brandNames[index % 12]}${['', '家居', '生活'][Math.floor(index / 12)]}`,
      brandLogo: drawn(`brands/${index}`),
      orgId,
      ownerId: orgId && users.find((user) => user.orgId === orgId)?.id,
      recommend: index % 3 !== 2,
      status: 4,
    })
  }
}

/** Top categories with what lies below them. Screens know the last three by their numbers. */
const categories: [key: string, name: string, below: string[]][] = [
  ['1700000000000000100', '单品', ['沙发', '座椅', '灯具', '柜架', '花瓶', '茶几', '绿植', '书架', '床具', '餐桌']],
  ['1700000000000000200', '材质', ['木材', '石材', '布艺', '瓷砖']],
  ['1700000000000000300', '组合', ['客厅组合', '卧室组合', '餐厅组合']],
  ['1815554105767161857', '外景', ['城市', '园林']],
  ['1745661257345773570', '百变筑映', ['现代', '新中式', '奶油风']],
  ['1817840074323206146', '数字展厅', ['品牌展厅', '样板展厅']],
]
const adjectives = ['云朵', '原野', '暖阳', '静谧', '山岚', '知木', '浮光', '素心']

function seedMaterials({ categories: kept, materials, brands, users, projects }: World) {
  const owners = users.where(({ role }) => ['DESIGNER', 'SUPPLIER_ADMIN', 'CLOUD_ASSI'].includes(role)).slice(0, 8)
  const scenes = projects.where(({ status }) => status === 1)
  for (const [key, name, below] of categories) {
    kept.add({ key, name, parentKey: '0' })
    for (const [index, child] of below.entries()) {
      const childKey = `${key.slice(0, -2)}${String(index + 11)}`
      kept.add({ key: childKey, name: child, parentKey: key })
      const kind = { 材质: 'mat', 组合: 'group', 百变筑映: 'project', 数字展厅: 'project' }[name] ?? 'mod'
      for (let copy = 0; copy < 24; copy++) {
        const number = kept.size * 24 + copy
        const wide = kind === 'project' || kind === 'group' || name === '外景'
        const scene = scenes[number % scenes.length]
        materials.add({
          goodsId: 70001 + number,
          goodsName: `${adjectives[copy % 8]}${child}${copy > 7 ? Math.floor(copy / 8) + 1 : ''}`,
          // Furniture is drawn in the order of the categories above.
          thumbnail: wide ? drawn(`rooms/${number}`) : drawn(`goods/${copy * 10 + (index % 10)}`),
          price: copy % 4 === 0 ? 0 : 9.9 + copy * 5,
          length: 800 + copy * 40,
          width: 600 + copy * 20,
          height: 450 + copy * 15,
          categoryPath: [key, childKey],
          dmInfo: { id: kind === 'project' ? (scene?.id ?? 0) : number, class: kind as Material['dmInfo']['class'] },
          brandId: (number % brands.size) + 1,
          ownerId: owners[number % owners.length]?.id ?? 0,
          authFlag: 'PASS',
          marketEnable: 'UPPER',
          publicLibrary: true,
          recommendMaterial: copy % 2 === 0,
          releaseTime: daysAgo(200 - copy),
        })
      }
    }
  }
}

export function seed(world: World) {
  seedBrands(world)
  seedMaterials(world)
}
