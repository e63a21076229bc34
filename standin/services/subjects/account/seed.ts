import { here } from '../../http/addresses'
import type { World } from '../../world'
import { join, type Person } from './joining'
import { seedCompanies } from './seedCompanies'

/** Who can sign in after a fresh start, and in which roles. */
const accounts: [phone: string, name: string, nickname: string, people: Person[]][] = [
  [
    '13800000001',
    '林书瑶',
    '书瑶',
    [
      ['DESIGNER', 2],
      ['INDIVIDUAL_MEMBER'],
      ['SMALL_ADMIN', 3],
      ['SHIZHUANG_GUWEN', 3],
      ['CLIENT_MANAGER', 3],
      ['USERS'],
    ],
  ],
  ['13800000002', '周明远', '明远', [['USERS'], ['INDIVIDUAL_MEMBER']]],
  [
    '13800000003',
    '沈亦辰',
    '亦辰设计',
    [
      ['DESIGNER', 2],
      ['CLOUD_ASSI', 2],
      ['DESIGNER_ADMIN', 2],
    ],
  ],
  [
    '13800000004',
    '顾清和',
    '木语家居',
    [
      ['SUPPLIER_ADMIN', 4],
      ['SUPPLIER_ADMIN', 8],
    ],
  ],
  [
    '13800000005',
    '许知夏',
    '云集采购',
    [
      ['PROCURE_ADMIN', 5],
      ['SMALL_ADMIN', 6],
    ],
  ],
  ['13800000006', '陆承安', '钱江圈主', [['BUSS_DISTRICT_ADMINS', 7]]],
  ['13800000007', '苏念', '内容运营', [['AIRGUARD', 1]]],
  [
    '13800000008',
    '江澜',
    '平台管理员',
    [
      ['SYSTEM_ADMIN', 1],
      ['CLOUD_ADMIN', 1],
    ],
  ],
  ['13800000009', '何小满', '小满', [['VISITOR']]],
  [
    '13800000010',
    '云助理',
    '公共云助理',
    [
      ['CLOUD_ASSI', 1, 3955],
      ['CLOUD_ASSI', 1, 3754],
    ],
  ],
  ['13800000011', '筑映客服', '筑映客服', [['CLIENT_MANAGER', 1, 3274]]],
]

/** Who trades with the first ones. */
const partners: typeof accounts = [
  // Makes scenes for the companion client.
  ['13800000012', '程予安', '绘影空间', [['PROCURE_ADMIN', 23]]],
  // Runs estates.
  ['13800000013', '方知远', '云栖物业', [['PROCURE_ADMIN', 21]]],
  // Handles the demands that the partner store receives.
  ['13800000014', '温若宁', '和悦联营', [['SHIZHUANG_GUWEN', 6]]],
]

const families = '王李张刘陈杨赵黄吴徐孙朱马胡郭何高罗郑梁'
const given =
  '子墨,雨桐,思远,若溪,浩然,梓萱,景行,诗涵,博文,语嫣,怀瑾,清欢,云舒,致远,安然,晚晴,星河,修远,听澜,知微'.split(',')

export function seed(world: World) {
  const { users, orgs: companies, districts } = world
  seedCompanies(world)
  for (const account of accounts) join(world, ...account)
  // The address book needs a crowd, and a stranger to the messaging service shows how that is mended.
  for (let index = 0; index < 72; index++) {
    const name = `${families[index % 20]}${given[(index * 7) % 20]}`
    const role = ['DESIGNER', 'INDIVIDUAL_MEMBER', 'CLOUD_ASSI'][index % 3] ?? 'DESIGNER'
    join(world, `139${String(10000000 + index * 37)}`, name, `${name}的工作室`, [
      [role, role === 'DESIGNER' ? (index % 2 ? 2 : 9) : undefined],
    ])
  }
  for (const partner of partners) join(world, ...partner)
  // Each company has somebody who speaks for it.
  const silent = companies.where(({ id }) => !users.find(({ orgId }) => orgId === id))
  for (const [index, { id, type }] of silent.entries()) {
    const name = `${families[(index * 3) % 20]}${given[(index * 11 + 5) % 20]}`
    const role = type === 'SUPPLIER_STORE' ? 'SUPPLIER_ADMIN' : 'PROCURE_ADMIN'
    join(world, `137${String(10000000 + index * 41)}`, name, name, [[role, id]])
  }
  const stranger = users.find(({ role }) => role === 'VISITOR')
  if (stranger) {
    users.change(stranger, { registered: false })
    // She once worked for a design company.
    users.add({ ...stranger, id: undefined, role: 'DESIGNER', orgId: 9, seekAddressBook: false, disabled: true })
  }

  const manager = users.find(({ role }) => role === 'BUSS_DISTRICT_ADMINS')?.id ?? 0
  districts.add({
    name: '钱江世纪城商圈',
    type: 'BUSS_DISTRICT',
    managerId: manager,
    picture: `${here}/pictures/estates/1.svg`,
  })
  districts.add({
    name: '滨江奥体商圈',
    type: 'BUSS_DISTRICT',
    managerId: manager,
    picture: `${here}/pictures/estates/2.svg`,
  })
  // It has only begun: no estate belongs to it yet.
  districts.add({
    name: '萧山新城商圈',
    type: 'BUSS_DISTRICT',
    managerId: manager,
    picture: `${here}/pictures/estates/3.svg`,
  })
}
