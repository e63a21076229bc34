import type { Footprint } from '#contract/records/goods'
import type { FoundBrand, OrgBrand } from '#contract/records/organisation'
import { found } from '../../http/answers'
import { get, open, type Call } from '../../http/routes'
import type { World } from '../../world'
import { mentions } from '../../words'
import { goodsCard } from '../publishing/goodsViews'
import type { Material } from '../publishing/records'
import { goodsSearch, mostAlike } from './searchGoods'
import { goodsSku } from './skuView'

const hot = ['奶油风沙发', '岩板餐桌', '吊灯', '木地板', '窗帘', '大理石瓷砖', '书柜', '绿植', '新中式', '地毯']

/** The libraries' goods, as everybody finds them. */
export default function goods(world: World) {
  const { brands, materials, footprints } = world
  const search = goodsSearch(world)
  const card = (material: Material) => goodsCard(world, material)

  /** Whoever looks around where they have just seen goods, in no order of their own, wants others like those. */
  function suiting({ query, reader }: Call) {
    const found = search(query)
    const { categoryId = '', keyword, sort, recommendMaterial } = query
    const last = footprints.where(({ userId }) => userId === reader?.id).at(-1)
    const source = materials.get(last?.skuId ?? 0)
    if (!source?.categoryPath.includes(categoryId) || keyword || sort || recommendMaterial) return found
    return mostAlike(found, source)
  }
  /** Where goods stand that a search finds, from the top category down. */
  const categoriesOf = (query: Record<string, string>) => [
    ...new Set(search(query).flatMap(({ categoryPath }) => categoryPath)),
  ]
  /** Brands that have goods on sale. */
  function brandsOnSale() {
    const ids = new Set(search({}).map(({ brandId }) => brandId))
    return brands.where(({ id }) => ids.has(id))
  }
  const among = ({ query: { brandName = '', categoryIds = '' } }: Call) =>
    categoriesOf({ categoryIds, ...(brandName === '0' ? { brandId: '0' } : { brandNames: brandName }) })

  return [
    ...open(
      get('/buyer/goods/goods/es', (call) => call.page(suiting(call), card)),
      get('/buyer/goods/goods/findGoodsByDmInfo', ({ query }) => {
        const goods = materials.find(({ model }) => String(model.id) === query.id && model.class === query.classModel)
        return goods ? card(goods) : null
      }),
    ),
    get('/buyer/goods/goods/sku/:goodsId/:skuId', (call) => {
      const skuId = call.id('skuId')
      const sku = goodsSku(world, skuId, call.me)
      const earlier = footprints.find((sight) => sight.userId === call.me.id && sight.skuId === skuId)
      if (earlier) footprints.remove(earlier)
      footprints.add({ userId: call.me.id, skuId })
      return sku
    }),
    get('/buyer/member/footprint', (call) => {
      const seen = footprints.where(({ userId, skuId }) => userId === call.me.id && Boolean(materials.get(skuId)))
      return call.page(seen.toReversed(), ({ id, skuId }): Footprint => {
        return { ...card(found(materials.get(skuId))), id: String(id), skuId: String(skuId) }
      })
    }),
    get('/buyer/goods/goods/getGoodsList/:goodsId', (call) =>
      materials.where(({ goodsId }) => goodsId === call.id('goodsId')).map(card),
    ),
    get('/buyer/goods/goods/hot-words', ({ query }) => hot.slice(0, Number(query.count) || hot.length)),
    get('/buyer/goods/goods/es/related', ({ query }) => ({
      brands: brandsOnSale()
        .filter(({ brandName }) => mentions(query.keywords, brandName))
        .map(({ id, brandName, brandLogo }): FoundBrand => {
          return { id: String(id), name: brandName, url: brandLogo, value: String(id) }
        }),
    })),
    get('/buyer/lxu/es/orgUserBrand', (call) =>
      brands
        .where(({ orgId }) => orgId === Number(call.query.orgId ?? call.me.orgId))
        .map(({ id, brandName, brandLogo }): OrgBrand => ({ id, brandName, brandLogo, name: brandName })),
    ),
    get('/buyer/goods/goods/categories', among),
    get('/buyer/goods/goods/categoriesByDistrictId', ({ query }) =>
      categoriesOf({ districtLibrary: '1', districtId: query.districtId ?? '0' }),
    ),
    get('/buyer/goods/goods/categoriesByOrgId', ({ query }) =>
      categoriesOf({ publicLibrary: '1', orgId: query.orgId ?? '0' }),
    ),
  ]
}
