// Front API: articles by their tags or id, and what the mobile app lets a role do.
import type { Article } from '#contract/records/platform'
import type { Rows } from '#contract/records/rows'
import { service } from '@/core/operation'

const front = service('city_list', 'login')
const home = service('homeUrl', 'login')

/** Articles that carry the given tags. */
export const getArticleById = front.get<Rows<Article>>('/api/front/system/tag/getArticleById', { joinLists: true })
export const articleDetail = front.get<Article>('/api/front/article/detail')
/** What the mobile app lets a role do. */
export const appRoleInfo = home.get('/api/front/app/role/info')
