import type { FoundBrand, OrgBrand } from '#contract/records/organisation'
import { get, open, type Call } from '../../http/routes'
import type { World } from '../../world'
import { goodsCard } from '../publishing/goodsViews'
import type { Material } from '../publishing/records'
import { goodsSearch } from './searchGoods'
import { goodsSku } from './skuView'

const hot = ['奶油风沙发', '岩板餐桌', '吊灯', '木地板', '窗帘', '大理石瓷砖', '书柜', '绿植', '新中式', '地毯']

/** The libraries' goods, as everybody finds them. */
export default function goods(world: World) {
  const { brands, materials } = world
  const search = goodsSearch(world)
  const card = (material: Material) => goodsCard(world, material)

  /** Where goods stand that a search finds, from the top category down. */
  const categoriesOf = (query: Record<string, string>) => [
    ...new Set(search(query).flatMap(({ categoryPath }) => categoryPath)),
  ]
  /** Brands that have goods on sale. */
  function brandsOnSale() {
    const ids = new Set(search({}).map(({ brandId }) => brandId))
    return brands.where(({ id }) => ids.has(id))
  }
  const among = ({ query }: Call) =>
    categoriesOf({ brandNames: query.brandName ?? '', categoryIds: query.categoryIds ?? '' })

  return [
    ...open(
      get('/buyer/goods/goods/es', (call) => call.page(search(call.query), card)),
      get('/buyer/goods/goods/findGoodsByDmInfo', ({ query }) => {
        const found = materials.find(({ model }) => String(model.id) === query.id && model.class === query.classModel)
        return found ? card(found) : null
      }),
    ),
    get('/buyer/goods/goods/sku/:goodsId/:skuId', (call) => goodsSku(world, call.id('skuId'), call.me)),
    get('/buyer/goods/goods/getGoodsList/:goodsId', (call) =>
      materials.where(({ goodsId }) => goodsId === call.id('goodsId')).map(card),
    ),
    get('/buyer/goods/goods/hot-words', ({ query }) => hot.slice(0, Number(query.count) || hot.length)),
    get('/buyer/goods/goods/es/related', ({ query }) => ({
      brands: brandsOnSale()
        .filter(({ brandName }) => brandName.includes(query.keywords ?? ''))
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
