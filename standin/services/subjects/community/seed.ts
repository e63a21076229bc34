import { drawn, here } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstProductId } from '../mall/records'
import { documentFiles } from '../platform/seedDocuments'
import { noteStates, type Note } from './records'

export const after = ['account', 'publishing', 'estates']

const channels = {
  风格: ['现代简约', '奶油风', '新中式', '原木风'],
  空间: ['客厅', '卧室', '餐厨', '阳台'],
  灵感: ['收纳', '软装搭配', '灯光', '旧房改造'],
}
const stories: [title: string, text: string][] = [
  ['89㎡小三房，也能住出大平层的感觉', '拆掉客厅与书房之间的墙，换成一面玻璃隔断，光线一下子走到了最里面。'],
  ['把阳台变成咖啡角', '一张小圆桌、两把藤椅，再加一盏落地灯，周末的早晨就有了去处。'],
  ['奶油风客厅的五个关键', '墙面选暖白，家具留圆角，地毯比沙发浅一度，灯光用 3000K。'],
  ['这样布灯，家里不再惨白', '主灯只负责照亮，氛围交给落地灯和灯带，三层光互不打扰。'],
  ['收纳做对了，家越住越大', '玄关、餐边、床尾各留一组柜子，东西离用它的地方不超过三步。'],
  ['老房改造前后对比', '三十年的老房子，保留了木门和水磨石，其余全部重来。'],
  ['给猫留一条路的书房', '书柜上方的层板连成一条猫道，从门口一直走到窗台。'],
  ['餐厅和厨房之间，要不要装门', '我们装了三联动推拉门，平时全部打开，炒菜时关上。'],
  ['一面墙的木饰面怎么选', '同样是橡木，直纹更安静，山纹更热闹，先看样板再下单。'],
  ['主卧不放电视之后', '床尾换成一张长凳和一排绿植，睡前终于开始看书了。'],
]

export function seed(world: World) {
  const { tags, notes, bonds, users, estates, brands, orgs } = world
  for (const [group, names] of Object.entries(channels)) {
    const parent = tags.add({ name: group })
    for (const name of names) tags.add({ name, parentId: parent.id })
  }
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  const authors = users.where(({ role }) => ['DESIGNER', 'AIRGUARD', 'INDIVIDUAL_MEMBER'].includes(role)).slice(0, 14)
  const { published, withdrawn, draft } = noteStates

  function write(index: number, authorId: number, more: Partial<Note> = {}) {
    const [title, text] = stories[index % stories.length] ?? stories[0] ?? ['', '']
    const pictures = [0, 1, 2].slice(0, (index % 3) + 1).map((item) => drawn(`rooms/${index * 3 + item}`))
    const createTime = daysAgo(240 - index)
    return notes.add({
      title,
      desc: `<p>${text}</p><p><img src="${pictures[0]}" alt=""></p><p>想了解更多细节，欢迎在评论里问我。</p>`,
      imageInfo: pictures.join(','),
      type: 1,
      authorId,
      nodeSource: '1',
      status: published,
      tagIds: [leaves[index % leaves.length]?.id ?? 0],
      productIds: index % 4 ? [] : [firstProductId + index, firstProductId + index + 1],
      province: '330000',
      city: '330100',
      district: '330108',
      createTime,
      updateTime: createTime,
      ...more,
    })
  }

  for (let index = 0; index < 180; index++) {
    const note = write(index, authors[index % authors.length]?.id ?? 0)
    for (const { id } of authors.slice(0, (index * 5) % 12))
      bonds.add({ userId: id, kind: index % 3 ? 'like' : 'collect', of: 'note', target: note.id })
  }
  // Whoever looks after content has notes in every state.
  const editor = users.find(({ role }) => role === 'AIRGUARD')
  for (let index = 0; index < 48; index++)
    write(180 + index, editor?.id ?? 0, { status: [published, published, draft, withdrawn][index % 4] })
  // Administrators look after those of their organisation.
  for (const { id, orgId } of users.where((user) => ['BUSS_DISTRICT_ADMINS', 'SMALL_ADMIN'].includes(user.role))) {
    const homes = estates.where(({ districtId }) => districtId === orgs.get(orgId ?? 0)?.districtId)
    for (let index = 0; index < 26; index++) {
      const nodeSource = index % 2 ? '2' : '3'
      const housesId = homes[index % homes.length]?.id
      write(index, id, { nodeSource, orgId, housesId, operationUid: id, status: index % 5 ? published : withdrawn })
    }
  }
  for (const { id, brandName, ownerId } of brands.where((brand) => brand.id % 3 !== 0 && Boolean(brand.ownerId))) {
    write(id, ownerId ?? 0, {
      title: `${brandName}品牌介绍`,
      desc: `<h2>${brandName}</h2><p>从选材到交付，我们只做经得起日常的东西。每一件产品都配有可直接放进方案的模型。</p><p><img src="${drawn(`rooms/${id * 7}`)}" alt=""></p><p>附件里有最新的产品目录、价目表与安装说明。</p>`,
      brandId: id,
      attachment: Object.keys(documentFiles)
        .map((name) => `${here}/files/documents/${name}`)
        .join(','),
    })
  }
  for (const user of users.all().slice(0, 8)) {
    for (const author of authors.slice(1, 7))
      bonds.add({ userId: user.id, kind: 'follow', of: 'user', target: author.id })
  }
}
