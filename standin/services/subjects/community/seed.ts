import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { drawn, here } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { firstProductId } from '../mall/records'
import { documentFiles } from '../platform/seedDocuments'
import { noteStates, type Note } from './records'
import walk from './walk.webm?inline'
import { sequels, stories } from './stories'

export const after = ['account', 'publishing', 'estates']

const channels = {
  风格: ['现代简约', '奶油风', '新中式', '原木风'],
  空间: ['客厅', '卧室', '餐厨', '阳台'],
  灵感: ['收纳', '软装搭配', '灯光', '旧房改造'],
}
/** A short walk through a living room. */
function seedFilm({ files }: World) {
  mkdirSync(join(files, 'films'), { recursive: true })
  writeFileSync(join(files, 'films/walk.webm'), Buffer.from(walk.split(',')[1] ?? '', 'base64'))
  return `${here}/files/films/walk.webm`
}

export function seed(world: World) {
  const film = seedFilm(world)
  const { tags, notes, bonds, users, estates, brands, orgs } = world
  for (const [group, names] of Object.entries(channels)) {
    const parent = tags.add({ name: group })
    for (const name of names) tags.add({ name, parentId: parent.id })
  }
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  // Some people are several users: they write as one of them.
  const writers = users.where(({ role }) => ['DESIGNER', 'AIRGUARD', 'INDIVIDUAL_MEMBER'].includes(role))
  const authors = writers
    .filter(({ accountId }, at) => writers.findIndex((other) => other.accountId === accountId) === at)
    .slice(0, 14)
  const { published, withdrawn, draft } = noteStates

  function write(index: number, authorId: number, more: Partial<Note> = {}) {
    const { title = '', channel = '', paragraphs = [] } = stories[index % stories.length] ?? {}
    const sequel = sequels[Math.floor(index / stories.length) % sequels.length] ?? ''
    const views = [0, 3, 0, 0, 4, 2][index % 6] ?? 0
    const pictures = views
      ? Array.from({ length: views }, (_, view) => drawn(`notes/${index}-${view}`))
      : [drawn(`notes/${index}`)]
    const [opening = '', ...further] = paragraphs
    // In no order, so that everybody has something new.
    const createTime = daysAgo((index * 37 + authorId * 11) % 240)
    return notes.add({
      title: title + sequel,
      desc: `<p>${opening}</p><p><img src="${drawn(`rooms/${index}`)}" alt=""></p>${further.map((text) => `<p>${text}</p>`).join('')}`,
      imageInfo: pictures.join(','),
      type: 1,
      authorId,
      nodeSource: '1',
      status: published,
      tagIds: leaves.flatMap(({ id, name }) => (name === channel ? [id] : [])),
      productIds: index % 4 ? [] : [firstProductId + index, firstProductId + index + 1],
      province: '330000',
      city: '330100',
      district: '330108',
      createTime,
      updateTime: createTime,
      ...more,
    })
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
  for (let index = 0; index < 180; index++) {
    const isFilm = index % 15 === 4
    const shown = isFilm
      ? { type: 2 as const, videoInfo: film, imageInfo: '', coverUrl: drawn(`notes/${index}-0`) }
      : {}
    write(index, authors[index % authors.length]?.id ?? 0, shown)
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
      write(224 + index, id, {
        nodeSource,
        orgId,
        housesId,
        operationUid: id,
        status: index % 5 ? published : withdrawn,
      })
    }
  }
  for (const { id: target } of notes.where(({ status }) => status === published)) {
    for (const { id } of authors.slice(0, (target * 5) % 12))
      bonds.add({ userId: id, kind: target % 3 ? 'like' : 'collect', of: 'note', target })
  }
  for (const user of users.all().slice(0, 8)) {
    for (const { id: target } of authors.filter(({ accountId }) => accountId !== user.accountId).slice(1, 7))
      bonds.add({ userId: user.id, kind: 'follow', of: 'user', target })
  }
}
