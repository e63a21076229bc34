/*
 * Fills a world with demo goods and a community around them. Nearly all values are worked out from
 * running numbers and not from chance, so the same order of seeding gives the same records; times
 * count back from now. The functions build on records that must be there already: materials need
 * users, projects and brands, files need the materials, and the cart needs the products that
 * `seedCommunity` adds and a selected project.
 */
import { here } from '../http/addresses'
import type { Material } from '../model/market'
import { firstUserId } from '../model/people'
import { timeText } from '../model/projects'
import type { World } from '../model/world'
import { attachments } from './files'

const drawn = (path: string) => `${here}/pictures/${path}.svg`
/**
 * 86,400,000 milliseconds are one day; fractions of a day work as well.
 */
const daysAgo = (days: number) => timeText(new Date(Date.now() - days * 86_400_000))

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

export function seedMaterials({ categories: kept, materials, brands, users, projects }: World) {
  const owners = users.where(({ role }) => ['DESIGNER', 'SUPPLIER_ADMIN', 'CLOUD_ASSI'].includes(role)).slice(0, 8)
  const scenes = projects.where(({ status }) => status === 1)
  for (const [key, name, below] of categories) {
    kept.add({ key, name, parentKey: '0' })
    for (const [index, child] of below.entries()) {
      // The last two digits of the parent's key make room for the position plus 11: the first
      // child of 1700000000000000100 gets 1700000000000000111. Keys stay text, as they are too
      // large for exact numbers.
      const childKey = `${key.slice(0, -2)}${String(index + 11)}`
      kept.add({ key: childKey, name: child, parentKey: key })
      // Names that are not listed, 单品 and 外景, become `mod`.
      const kind = { 材质: 'mat', 组合: 'group', 百变筑映: 'project', 数字展厅: 'project' }[name] ?? 'mod'
      for (let copy = 0; copy < 24; copy++) {
        // The count of categories grows with each child, so every child has a block of 24 numbers
        // to itself: at a count of 2 these are 48 to 71. Adding categories to the list above
        // therefore shifts the numbers, and with them the goods ids, of all that follow.
        const number = kept.size * 24 + copy
        const wide = kind === 'project' || kind === 'group' || name === '外景'
        // Without any scenes the remainder is NaN and nothing is found, so the id below becomes 0.
        const scene = scenes[number % scenes.length]
        // The eight adjectives repeat three times, and a number from the second round on keeps the
        // names apart: copy 9 of 沙发 is 原野沙发2. Every fourth copy costs nothing.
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

/** Attachments of materials, and what the first user has downloaded of them. */
export function seedGoodsFiles({ materials, goodsFiles }: World) {
  // Starts again from the first attachment when the index runs past the end.
  const file = (index: number) => {
    const [fileName, size] = attachments[index % attachments.length] ?? attachments[0]
    return { fileName, filePath: `/demo/${fileName}`, size }
  }
  for (const [index, { id }] of materials.all().slice(0, 40).entries()) {
    const { size: fileSize, ...named } = file(index)
    goodsFiles.add({ ...named, fileSize, createBy: 0, createTime: daysAgo(30), goodId: id, type: 0 })
  }
  for (let index = 0; index < 26; index++) {
    const { size, ...named } = file(index)
    // Here the size is multiplied up to bytes, while the attachments above keep it as it is
    // listed. Steps of 0.97 days spread the downloads from 26 days ago to just under two.
    const finished = { fileSize: size * 1024 * 1024, createBy: firstUserId, createTime: daysAgo(26 - index * 0.97) }
    goodsFiles.add({ ...named, ...finished, goodId: 30001 + index, type: 1 })
  }
}

const channels = {
  风格: ['现代简约', '奶油风', '新中式', '原木风'],
  空间: ['客厅', '卧室', '餐厨', '阳台'],
  灵感: ['收纳', '软装搭配', '灯光', '旧房改造'],
}
const titles = [
  '89㎡小三房，也能住出大平层的感觉',
  '把阳台变成咖啡角',
  '奶油风客厅的五个关键',
  '这样布灯，家里不再惨白',
  '收纳做对了，家越住越大',
  '老房改造前后对比',
]

export function seedCommunity(world: World) {
  const { tags, notes, products, services, banners, bonds, users, orgs } = world
  for (const [group, names] of Object.entries(channels)) {
    // The group comes first, because its tags need its id as their parent.
    const parent = tags.add({ name: group })
    for (const name of names) tags.add({ name, parentId: parent.id })
  }
  // Only tags with a parent are given to notes and products; groups are left out.
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  const authors = users.where(({ role }) => ['DESIGNER', 'AIRGUARD', 'INDIVIDUAL_MEMBER'].includes(role)).slice(0, 14)
  for (let index = 0; index < 150; index++) {
    // Notes have one, two or three pictures in turn. Three numbers are set aside for each, so no
    // two notes share a picture.
    const pictures = [0, 1, 2].slice(0, (index % 3) + 1).map((item) => drawn(`rooms/${index * 3 + item}`))
    notes.add({
      title: titles[index % 6] ?? '',
      desc: `<p>分享一下我们家的装修过程，希望对你有帮助。</p><p><img src="${pictures[0]}" alt=""></p>`,
      imageInfo: pictures.join(','),
      type: 1,
      authorId: authors[index % authors.length]?.id ?? 0,
      nodeSource: '1',
      status: '1',
      tagIds: [leaves[index % leaves.length]?.id ?? 0],
      createTime: daysAgo(150 - index),
    })
    // Steps of 37 that wrap at 4000 keep prices between 199 and 4198: product 108 costs 4195, the
    // next one 232.
    const price = 199 + ((index * 37) % 4000)
    products.add({
      storeName: `${adjectives[index % 8]}${['沙发', '单椅', '落地灯', '电视柜', '花瓶'][index % 5]}`,
      image: drawn(`goods/${index * 10 + (index % 5)}`),
      price,
      otPrice: Math.round(price * 1.3),
      buyType: index % 2 ? 2 : 1,
      brandId: (index % 12) + 1,
      tagIds: [leaves[(index + 2) % leaves.length]?.id ?? 0],
    })
  }
  const providers = orgs.where(({ type }) => type === 'DESIGNER_STORE' || type === 'SMALL_STORE')
  const offers = [
    '全屋效果图三日达',
    '上门量房与平面优化',
    '施工全程监理',
    '软装搭配方案',
    '灯光设计咨询',
    '样板间拍摄',
  ]
  for (let index = 0; index < 30; index++) {
    const title = offers[index % 6] ?? ''
    services.add({
      title,
      synopsis: '专业团队，按时交付，不满意可修改',
      imageInput: drawn(`rooms/${index + 60}`),
      content: `<h3>${title}</h3><p>由认证服务商提供，全程可在筑映中沟通与验收。</p><p><img src="${drawn(`rooms/${index + 61}`)}" alt=""></p>`,
      cid: String((index % 4) + 1),
      orgId: providers[index % providers.length]?.id ?? 0,
      status: 4,
      hide: 1,
      recommend: index % 2 === 0,
      updateTime: daysAgo(30 - index),
    })
  }
  for (let sort = 0; sort < 4; sort++) {
    const imageLink = [
      '/chat/library?from=banner',
      '/chat/goodDesign?from=banner',
      '/chat/featuredBrands?from=banner',
      '/chat/help?cid=1500',
    ][sort]
    banners.add({ scene: 'HOME_PAGE', sort, coverImageUrl: drawn(`banners/${sort}`), imageLink: imageLink ?? '' })
  }
  for (const user of users.all().slice(0, 8)) {
    // The first eight users each get the same four channels and follow the same authors, so their
    // pages aren't empty.
    for (const tag of leaves.slice(0, 4)) bonds.add({ userId: user.id, kind: 'channel', of: 'tag', target: tag.id })
    for (const author of authors.slice(1, 7))
      bonds.add({ userId: user.id, kind: 'follow', of: 'user', target: author.id })
  }
}

/** A few products for the project that the first user works on. */
export function seedCart({ cart, products, selected }: World) {
  const projectId = selected.get(firstUserId)?.projectId
  // Without a selected project there is nothing to put the products into, and the cart stays
  // empty.
  if (!projectId) return
  for (const { id, buyType } of products.all().slice(0, 24)) {
    // The product's id also serves as its `skuId`, and the quote type follows from how it is
    // bought: 5 for `buyType` 2, otherwise 6.
    cart.add({ projectId, productId: id, skuId: id, quoteType: buyType === 2 ? 5 : 6, quantity: 1, deleteFlag: false })
  }
}
