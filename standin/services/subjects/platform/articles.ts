/*
 * Answers requests for articles, singly by id or as lists picked by role, tag or category. Each
 * list passes through the same sorting before it is paged or wrapped.
 */
import { found } from '../../http/answers'
import { get, open } from '../../http/routes'
import type { World } from '../../world'

/** Articles: tutorials, release notes, agreements, help. */
export default function articleReading({ articles }: World) {
  // Highest `sort` first; equal ones keep their order. The array is sorted in place.
  const sorted = (rows: ReturnType<typeof articles.all>) => rows.sort((a, b) => b.sort - a.sort)
  return [
    ...open(get('/api/front/forCodReq/info', (call) => found(articles.get(call.id()), '文章'))),
    get('/api/front/article/detail', (call) => found(articles.get(call.id()), '文章')),
    get('/api/front/article/listByRole', (call) => {
      const { roleId = '', isActivity = '0' } = call.query
      const rows = articles.where(
        (article) => article.roles.includes(roleId) && article.isActivity === Number(isActivity),
      )
      return call.page(sorted(rows))
    }),
    get('/api/front/system/tag/getArticleById', (call) => {
      // One shared tag is enough for an article to match.
      const tags = call.list('tagIdList').map(Number)
      return call.page(sorted(articles.where(({ tagIds }) => tagIds.some((id) => tags.includes(id)))))
    }),
    get('/api/front/forCodReq/helpFindByCid', (call) => {
      // Only the text "true" narrows the list to recommended articles; otherwise the whole
      // category is returned.
      const rows = articles.where(
        ({ cid, recommend }) => cid === call.id('cid') && (call.query.recommend !== 'true' || recommend),
      )
      return [{ id: call.id('cid'), name: '学习中心', artcileList: sorted(rows) }]
    }),
  ]
}
