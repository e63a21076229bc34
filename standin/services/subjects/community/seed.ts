import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'

export const after = ['account']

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

export function seed({ tags, notes, bonds, users }: World) {
  for (const [group, names] of Object.entries(channels)) {
    const parent = tags.add({ name: group })
    for (const name of names) tags.add({ name, parentId: parent.id })
  }
  const leaves = tags.where(({ parentId }) => Boolean(parentId))
  const authors = users.where(({ role }) => ['DESIGNER', 'AIRGUARD', 'INDIVIDUAL_MEMBER'].includes(role)).slice(0, 14)
  for (let index = 0; index < 150; index++) {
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
  }
  for (const user of users.all().slice(0, 8)) {
    for (const author of authors.slice(1, 7))
      bonds.add({ userId: user.id, kind: 'follow', of: 'user', target: author.id })
  }
}
