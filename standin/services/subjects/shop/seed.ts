/*
 * Sets up the first shop found: its staff, the articles of its home page, a library and the people
 * it presents. Without such a shop nothing is added. The order of steps counts: a consultant joins
 * before show flats are shared out among the consultants, and both shops have their administrators
 * before `seedActivities` looks for hosts.
 */
import type { RelationType } from '#contract/records/shop'
import { platformNumbers } from '#contract/platformNumbers'
import { drawn, here } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { join } from '../account/joining'
import type { ShopSection } from '../platform/records'
import { seedActivities } from './seedActivities'

/**
 * Schemes, show flats and users of these subjects are looked up or handed over below, so they must
 * exist first.
 */
export const after = ['account', 'community', 'platform', 'publishing', 'showflats']

const picture = (number: number) => `<p><img src="${drawn(`rooms/${number}`)}" alt=""></p>`

const tryOn = `<h2>先试装，再装修</h2>
<p class="ds-markdown-paragraph">在筑映里走进自己的新家：选户型、换风格、看报价，满意了再开工。</p>
<div class="img-group">${picture(31)}${picture(32)}</div>
<p class="ds-markdown-paragraph">到店预约试装顾问，两小时看到全屋效果。</p>
<p><video src="${here}/files/films/walk.webm"></video></p>${picture(33)}`

const aboutUs = `<h2>拾光家居生活馆</h2>
<p class="ds-markdown-paragraph">我们在钱江世纪城陪业主装好每一个家，从看房、选材到搬家那天。</p>
<p class="ds-markdown-paragraph">营业时间：每天 9:30 至 20:30，节假日照常。</p>${picture(36)}`

const healthy =
  '甲醛从哪里来，怎么查 儿童房的材料清单 新风系统值不值得装 卫生间不返味的五个细节 给老人的无障碍改造 灯光与睡眠 地板选材与脚感 厨房油烟怎么走 全屋净水怎么选 潮湿天气的收纳 装修完多久入住 护眼的书桌角落'.split(
    ' ',
  )
const lively: [label: string, titles: string[]][] = [
  ['近期活动', ['周末试装体验日', '软装搭配公开课', '邻里开放厨房', '新房验收陪同日']],
  ['往期活动', ['春季焕新节', '设计师面对面', '旧物新生市集']],
  ['梦想改造家', ['五十平住三代人', '把阳台还给书房', '老公房里的日光厨房', '会长大的儿童房']],
]

/** What the first shop shows on its home page; a colleague who sees the same, and a shop that has only opened. */
export function seed(world: World) {
  const { articles, materials, orgs, relations, showFlats, users } = world
  const shop = orgs.find(({ type }) => type === 'SMALL_STORE')
  if (!shop) return
  join(world, '13800000021', '方书怡', '书怡', [['SHIZHUANG_GUWEN', shop.id]])
  // Runs the shop together with its first administrator.
  join(world, '13800000023', '宋时雨', '时雨', [['SMALL_ADMIN', shop.id]])
  // Leaves the id out of the copy, so that the second shop doesn't carry the id of the first.
  // Fields not replaced below stay the same in both.
  const { id: _, ...likeIt } = shop
  const opened = orgs.add({
    ...likeIt,
    name: '闻溪新居生活馆',
    shortName: '闻溪小店',
    districtId: 3,
    legal: '叶闻溪',
    companyLogo: drawn('brands/9'),
  })
  join(world, '13800000022', '叶闻溪', '闻溪', [['SMALL_ADMIN', opened.id]])

  // One number sets both the cover and the age: 45 gives the picture rooms/45 and a time 45 days
  // back.
  const write = (section: ShopSection, title: string, content: string, number = 30) =>
    articles.add({
      title,
      content,
      imageInput: drawn(`rooms/${number}`),
      synopsis: '',
      author: shop.shortName,
      cid: 0,
      tagIds: [],
      roles: [],
      isActivity: 0,
      recommend: false,
      sort: 0,
      createTime: daysAgo(number),
      shop: { orgId: shop.id, section },
    })
  write('tryOn', '筑映试装', tryOn)
  write('me', '了解我', aboutUs)
  // The twelve titles run twice, giving 24 articles to page through; indexes 12 to 23 get a suffix
  // to tell them apart. Indexes 0, 5, 10, 15 and 20 carry a film.
  for (const [index, title] of [...healthy, ...healthy].entries()) {
    const name = index < healthy.length ? title : `${title}（二）`
    const film = index % 5 ? '' : `<p><video src="${here}/files/films/walk.webm"></video></p>`
    write('home', name, `<p>${title}，这几点最值得留意。</p>${picture(40 + index)}${film}`, 40 + index)
  }
  for (const [index, [label, titles]] of lively.entries()) {
    for (const [place, title] of titles.entries()) {
      // Each section has ten numbers of its own, so pictures don't repeat between them: index 2
      // and place 3 give 93, in section live3.
      const number = 70 + index * 10 + place
      write(`live${index + 1}`, title, `<p>${label}：${title}。到店即可参加。</p>${picture(number)}`, number)
    }
  }

  // Its library: schemes of a design company, and show flats of its consultants.
  const designers = orgs.where(({ type }) => type === 'DESIGNER_STORE').at(-1)
  const { showcaseCategories } = platformNumbers(0)
  const schemes = materials.where(
    ({ orgId, publicLibrary, categoryPath }) =>
      orgId === designers?.id && publicLibrary === 1 && showcaseCategories.includes(categoryPath[0] ?? ''),
  )
  // Moves at most 24 schemes by rewriting their organisation; `ownerId` isn't touched.
  for (const scheme of schemes.slice(0, 24)) materials.change(scheme, { orgId: shop.id })
  const consultants = users.where(({ role, orgId }) => role === 'SHIZHUANG_GUWEN' && orgId === shop.id)
  for (const [index, flat] of showFlats.where(({ ownerId }) => users.get(ownerId)?.orgId === designers?.id).entries()) {
    // Hands over one flat in twelve. Index 12 gives a whole number and so a consultant; index 5
    // gives 5/12, which is no place in the list, so that flat keeps its owner. Without consultants
    // the result is undefined, too, and nothing changes.
    const consultant = consultants[(index / 12) % consultants.length]
    if (consultant) showFlats.change(flat, { ownerId: consultant.id })
  }

  // Takes the first users of a role, up to `count`; if there are fewer, fewer are presented.
  const presents = (type: RelationType, role: string, count: number) => {
    for (const { id } of users.where((user) => user.role === role).slice(0, count)) {
      relations.add({ orgId: shop.id, userId: id, type })
    }
  }
  presents(1, 'DESIGNER', 26)
  presents(2, 'PROCURE_ADMIN', 3)
  presents(3, 'SUPPLIER_ADMIN', 7)
  seedActivities(world)
}
