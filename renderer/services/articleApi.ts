// Front API: articles by their tags or id, and what a role has to know.
import type { Article, LearningRole } from '#contract/records/platform'
import type { Rows } from '#contract/records/rows'
import { front } from './platform'

/** Articles that carry the given tags. */
export const getArticleById = front.get<Rows<Article>>('/api/front/system/tag/getArticleById', { joinLists: true })
export const articleDetail = front.get<Article>('/api/front/article/detail')
/** What a role has to know. */
export const appRoleInfo = front.get<LearningRole, [query: { code: string }]>('/api/front/app/role/info')
