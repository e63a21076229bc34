/*
 * Holds the tags of the lessons with the roles they are meant for, and writes the articles behind
 * them. One flat list of the tags serves both the choice by role and the seeding, which adds six
 * lessons for each tag.
 */
import { drawn, here } from '../../http/addresses'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import type { ArticleRecord } from './records'

const sellers = 'SMALL_ADMIN PROCURE_ADMIN SHIZHUANG_GUWEN CLIENT_MANAGER'

/** What there is to learn, and for whom; a tag without roles is for everybody. */
export const lessonTags: { name: string; tags: { id: number; name: string; roles?: string }[] }[] = [
  {
    name: '软件教程',
    tags: [
      { id: 2101, name: '项目与方案' },
      { id: 2102, name: '素材与模型' },
      { id: 2103, name: '报价与下单', roles: `${sellers} SUPPLIER_ADMIN SYSTEM_ADMIN` },
      { id: 2104, name: '协作与沟通' },
    ],
  },
  {
    name: '经营课堂',
    tags: [
      { id: 2201, name: '门店经营', roles: sellers },
      { id: 2202, name: '客户沟通', roles: `${sellers} DESIGNER DESIGNER_ADMIN` },
      { id: 2203, name: '品牌推广', roles: 'SUPPLIER_ADMIN' },
      { id: 2204, name: '楼盘运营', roles: 'BUSS_DISTRICT_ADMINS' },
    ],
  },
]

const all = lessonTags.flatMap(({ tags }) => tags)

/**
 * Splitting compares whole codes, so DESIGNER doesn't match within DESIGNER_ADMIN. For DESIGNER
 * the result is 2101, 2102, 2104 and 2202.
 */
export const meantFor = (role: string) =>
  all.filter(({ roles }) => !roles || roles.split(' ').includes(role)).map(({ id }) => id)

const lessons = ['从这里开始', '五分钟上手', '三个好习惯', '常见问题解答', '一个案例的全过程', '老手的小窍门']

/** Every second lesson has a film. */
export function seedLessons({ articles }: World, article: Omit<ArticleRecord, 'id' | 'title' | 'content'>) {
  for (const [subject, { id, name }] of all.entries()) {
    for (const [index, lesson] of lessons.entries()) {
      // The 6 is the number of lessons, which keeps pictures and dates from repeating: subject 2,
      // index 3 gives room 45 and 15 days ago. The fields after `...article` replace its own, and
      // `sort` falls from 6 to 1, so the first lesson leads.
      const picture = drawn(`rooms/${subject * 6 + index + 30}`)
      const film = index % 2 ? '' : `<p><video src="${here}/files/films/walk.webm"></video></p>`
      articles.add({
        ...article,
        title: `${name}：${lesson}`,
        content: `<p>这一课讲${name}。跟着做一遍，比看十遍更有用。</p>${film}<p><img src="${picture}" alt=""></p>`,
        imageInput: picture,
        tagIds: [id],
        sort: lessons.length - index,
        createTime: daysAgo(subject * 6 + index),
      })
    }
  }
}
