/*
 * Serves what the caller's own shop has written for its home page, section by section. Articles
 * come in reverse of their stored order, so the two single pages show the one stored last, or null
 * without any.
 */
import { get, type Call } from '../../http/routes'
import type { World } from '../../world'
import type { ShopSection } from '../platform/records'

/** What a shop tells on its home page. */
export default function shopArticles({ articles }: World) {
  const written = ({ me }: Call, section: ShopSection) =>
    articles.where(({ shop }) => shop?.section === section && shop.orgId === me.orgId).toReversed()
  return [
    get('/api/front/article/storeArticle', (call) => written(call, 'tryOn')[0] ?? null),
    get('/api/front/article/storeMe', (call) => written(call, 'me')[0] ?? null),
    get('/api/front/article/storeHome', (call) => call.page(written(call, 'home'))),
    get('/api/front/article/storeLive/:section', (call) => call.page(written(call, `live${call.id('section')}`))),
  ]
}
