/*
 * Fills a world with articles and notices to read. seedArticles spreads one set of defaults into
 * everything it adds, so each step states only what differs: release notes and beginner tutorials
 * under fixed ids, guides filed by tags, lessons, and agreements addressed to roles. seedNotices
 * works on users already in the world, so it gives nobody anything if it runs before they are
 * added.
 */
import { drawn } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { seedLessons } from './lessons'

const releaseNotes = `<h3>筑映 2.4.6</h3><ul><li>项目列表加载更快，翻页更顺滑</li><li>样板间审核支持查看历史记录</li><li>下载管理支持断点续传</li></ul><p><img src="${drawn('rooms/5')}" alt="新版客厅"></p>`

const guides = [
  '三分钟创建第一个项目',
  '如何邀请协作成员',
  '把喜欢的沙发放进方案',
  '用绘境查看全景',
  '提交样板间审核',
  '上传并发布素材',
  '整理物料清单',
  '导出报价单',
]

/** Articles that screens ask for by number, tutorials by tag, agreements by role. */
export function seedArticles(world: World) {
  const { articles } = world
  // The spread is shallow: articles that keep the default tagIds or roles are handed the same
  // array objects.
  const article = {
    synopsis: '',
    author: '岚序筑映',
    cid: 0,
    tagIds: [],
    roles: [],
    isActivity: 0,
    recommend: false,
    sort: 0,
  }
  for (const id of [342, 511]) {
    articles.add({
      ...article,
      id,
      title: '更新日志',
      content: releaseNotes,
      imageInput: drawn('rooms/5'),
      createTime: daysAgo(2),
    })
  }
  for (const [index, id] of [190, 357].entries()) {
    const content = `<p>从首页进入“工作台”，选择项目即可开始。</p><p><img src="${drawn('rooms/9')}" alt=""></p>`
    articles.add({
      ...article,
      id,
      title: '新手教程',
      content,
      imageInput: drawn(`rooms/${9 + index}`),
      createTime: daysAgo(40),
    })
  }
  // Sort falls as the guides get younger: the first has sort 8, an age of 60 days and picture
  // rooms/20, the last sort 1, 53 days and rooms/27. Tag pairs alternate, so each pair gets four
  // of the eight.
  for (const [index, title] of guides.entries()) {
    articles.add({
      ...article,
      title,
      synopsis: '跟着图文一步步完成',
      content: `<p>${title}，只需要下面几步。</p><ol><li>打开对应的菜单</li><li>选择要处理的内容</li><li>确认并保存</li></ol><p><img src="${drawn(`rooms/${index + 20}`)}" alt=""></p>`,
      imageInput: drawn(`rooms/${index + 20}`),
      cid: 1500,
      tagIds: index % 2 ? [1204, 1943] : [1154, 1912],
      recommend: index < 3,
      sort: guides.length - index,
      createTime: daysAgo(60 - index),
    })
  }
  seedLessons(world, { ...article, imageInput: '', createTime: '' })
  const everybody = [
    'DESIGNER',
    'INDIVIDUAL_MEMBER',
    'USERS',
    'CLIENT_MANAGER',
    'CLOUD_ASSI',
    'SMALL_ADMIN',
    'SHIZHUANG_GUWEN',
    'SUPPLIER_ADMIN',
  ]
  for (const title of ['用户服务协议', '隐私政策', '素材版权说明']) {
    const content = `<h3>${title}</h3><p>请在使用岚序筑映前仔细阅读本内容。使用本服务即表示您同意以下条款。</p><p>一、账号由本人使用，请妥善保管密码。</p><p>二、上传的内容应当拥有合法权利。</p>`
    articles.add({ ...article, title, content, roles: everybody, imageInput: '', createTime: daysAgo(200) })
  }
}

export function seedNotices({ notices, users }: World) {
  const subjects = [
    ['需求有新的报价', '您发布的“客厅沙发”需求收到了新的报价，点击查看详情。', 0],
    ['需求即将结束', '您的询价将在 24 小时后结束，请及时确认。', 1],
    ['报价已更新', '供应商更新了报价，请查看报价记录。', 2],
    ['样板间审核通过', '您提交的数字样板间已通过审核并发布。', 3],
  ] as const
  // At most 16 users get notices, 45 each. Index 0 is 45 days old and index 44 one day; the seven
  // from 38 on have status 0, so the newest ones are the unread ones.
  for (const user of users.all().slice(0, 16)) {
    for (let index = 0; index < 45; index++) {
      const [title, content, type] = subjects[index % 4] ?? subjects[0]
      const resourceId = `${(index % 9) + 1},${(index % 9) + 1}`
      notices.add({
        userId: user.id,
        title,
        content,
        type,
        resourceId,
        status: index < 38 ? 1 : 0,
        createTime: daysAgo(45 - index),
      })
    }
  }
}
