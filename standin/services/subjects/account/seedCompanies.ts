/*
 * Fills the organisations with a fixed list of companies. Each position yields the id, and the
 * legal person, phone and street number are computed from it, so every start gives the same data.
 * The users' seed refers to companies by these ids and looks for those without a user, so the
 * companies have to be added first.
 */
import type { OrgType } from '#contract/records/organisation'
import { drawn } from '../../http/addresses'
import type { World } from '../../world'

/**
 * Append new companies at the end: inserting one shifts all later ids, and the seeded roles would
 * then point to other companies. The last number is the id of a business circle, which seed adds
 * only afterwards.
 */
const companies: [name: string, shortName: string, type: OrgType, districtId?: number][] = [
  ['岚序筑映平台', '岚序平台', 'SYSTEM_STORE'],
  ['杭州青禾空间设计有限公司', '青禾设计', 'DESIGNER_STORE', 1],
  ['拾光家居生活馆', '拾光小店', 'SMALL_STORE', 1],
  ['浙江木语家居股份有限公司', '木语家居', 'SUPPLIER_STORE', 1],
  ['云集家居采购有限公司', '云集采购', 'PROCURE_STORE', 1],
  ['和悦联营体验店', '和悦联营', 'HY_PARTNER_STORE', 2],
  ['钱江商圈运营中心', '钱江商圈', 'BUSS_DISTRICT_STORE', 1],
  ['佛山石见瓷砖有限公司', '石见瓷砖', 'SUPPLIER_STORE'],
  ['上海南屿室内设计事务所', '南屿设计', 'DESIGNER_STORE', 2],
  ['南通北窗家具有限公司', '北窗家具', 'SUPPLIER_STORE', 2],
  ['中山光屿照明科技有限公司', '光屿照明', 'SUPPLIER_STORE', 1],
  ['绍兴云织布艺有限公司', '云织布艺', 'SUPPLIER_STORE'],
  ['景德镇青瓷器物有限公司', '青瓷器物', 'SUPPLIER_STORE'],
  ['湖州橡里地板有限公司', '橡里地板', 'SUPPLIER_STORE', 2],
  ['台州清沐卫浴有限公司', '清沐卫浴', 'SUPPLIER_STORE'],
  ['慈溪居澄电器有限公司', '居澄电器', 'SUPPLIER_STORE'],
  ['佛山轻框门窗有限公司', '轻框门窗', 'SUPPLIER_STORE'],
  ['杭州安居施工服务有限公司', '安居施工', 'PROCURE_STORE', 1],
  ['杭州潮望置业有限公司', '潮望置业', 'REALESTATEDEVELOPERS', 1],
  ['江语城市发展有限公司', '江语发展', 'REALESTATEDEVELOPERS', 2],
  ['云栖物业服务有限公司', '云栖物业', 'PROPERTYCOMPANY', 1],
  ['滨江和悦物业有限公司', '和悦物业', 'PROPERTYCOMPANY', 2],
  ['杭州绘影数字空间服务有限公司', '绘影空间', 'PROCURE_STORE', 1],
  ['上海一境视觉科技有限公司', '一境视觉', 'PROCURE_STORE'],
  ['杭州见山数字影像工作室', '见山影像', 'PROCURE_STORE', 1],
]

/** Ids of organisations are their places in the list, from 1. */
export const companyNames = companies.map(([name]) => name)

/** Where companies sit, by how their names begin. */
const seats: Record<string, [provinceCode: number, cityCode: number, areaCode: number, street: string]> = {
  上海: [310000, 310100, 310115, '世纪大道'],
  佛山: [440000, 440600, 440604, '季华西路'],
  中山: [440000, 442000, 442003, '灯都大道'],
  南通: [320000, 320600, 320613, '工农路'],
  景德镇: [360000, 360200, 360203, '瓷都大道'],
  绍兴: [330000, 330600, 330603, '轻纺城大道'],
  湖州: [330000, 330500, 330503, '南浔大道'],
  台州: [330000, 331000, 331002, '椒江大道'],
  慈溪: [330000, 330200, 330282, '北三环路'],
}
/**
 * Also serves names that begin with no listed city, such as 浙江木语家居.
 */
const hangzhou: (typeof seats)[string] = [330000, 330100, 330108, '江南大道']

/**
 * Matched to companies by position. The fifth and sixth are one person, to whom seed gives roles
 * in both companies.
 */
const persons =
  '江澜 沈亦辰 林书瑶 顾清和 许知夏 许知夏 陆承安 石敬之 南若谷 卫北辰 光明远 云素衣 青怀瓷 橡文山 清如许'.split(' ')

export function seedCompanies({ orgs }: World) {
  for (const [index, [name, shortName, type, districtId]] of companies.entries()) {
    const id = index + 1
    const [provinceCode, cityCode, areaCode, street] =
      Object.entries(seats).find(([city]) => name.startsWith(city))?.[1] ?? hangzhou
    // Past the fifteen listed persons a name is composed. Company 16 has index 15: 15 % 8 = 7
    // gives 卫, 15 % 3 = 0 gives 立言, and its street number is 100 + 15 * 18 = 370.
    orgs.add({
      id,
      name,
      shortName,
      type,
      districtId,
      legal: persons[index] ?? `${'周吴郑王冯陈褚卫'[index % 8]}${['立言', '慎行', '思齐'][index % 3]}`,
      phone: `0571-8${String(6_100_000 + index * 137)}`,
      provinceCode,
      cityCode,
      areaCode,
      address: `${street}${100 + index * 18}号`,
      licenseUrl: drawn(`licences/${id}`),
      companyLogo: drawn(`companies/${id}`),
    })
  }
}
