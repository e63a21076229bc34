/*
 * Answers the mall's requests for products, versions, brands and categories from the world's
 * collections. Most lists go through one shared filter, `listed`, then through `call.page` with a
 * view that shapes the rows. The detail page joins a product with its material in the libraries
 * and with the caller's bonds. Categories come from a fixed tree, either whole or cut down to what
 * is on the shelf.
 */
import type { ProductCategory } from '#contract/records/category'
import type { ProductDetail } from '#contract/records/product'
import { found } from '../../http/answers'
import { get, post, type Call } from '../../http/routes'
import { nothing } from '../../http/shapes'
import { daysAgo } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import { isBond } from '../library/records'
import { productCategories } from './productCategories'
import { pricesOf, productOfSku } from './prices'
import { productView, skuEntry } from './productView'
import type { Product } from './records'

/** Products of the mall, as lists, pickers and their own pages ask for them. */
export default function products(world: World) {
  const { products, brands, materials, bonds } = world

  /** The same filters go by different names. */
  function listed({ query }: Call) {
    // The words may stand in the name, or be the whole id: 50001 finds that product, 5000 does not
    // find it by id.
    const words = query.keywords ?? query.keyword ?? ''
    // A path such as "1401,140102" counts by its last id. Without one, `Number('')` gives 0, which
    // switches the filter off. Products hold their ids from the top down, so an upper category
    // finds what stands below it too.
    const category = Number((query.cateId ?? query.cid ?? '').split(',').at(-1))
    const rows = products.where(
      (product) =>
        product.isShow === 1 &&
        (mentions(words, product.storeName) || String(product.id) === words) &&
        (!category || product.categoryIds.includes(category)) &&
        (!query.brand || product.brandId === Number(query.brand)) &&
        mentions(query.brandName, brands.get(product.brandId ?? 0)?.brandName) &&
        (!query.buyType || product.buyType === Number(query.buyType)),
    )
    // Seeded products get later times the further on they stand, so the reversed order begins with
    // the newest.
    return rows.toReversed()
  }
  const view = (product: Product) => productView(world, product)

  return [
    get('/api/front/products', (call) =>
      call.page(
        listed(call).filter(({ buyType }) => buyType === 1),
        view,
      ),
    ),
    get('/api/front/airGuard/products', (call) => call.page(listed(call), view)),
    // What small shops sell: everything, by when it came and whether it can be planned with.
    get('/api/front/allProducts', (call) => {
      const { updateTime, isGoodsId } = call.query
      // Today, or as many days before it.
      const days = [undefined, 0, 7, 30][Number(updateTime)]
      // 1, 2 and 3 mean 0, 7 and 30 days back. Another value, or none, leaves `days` undefined,
      // and the empty text lets every time through. Ten characters keep the day without the hour,
      // so the whole first day counts. Times are compared as text.
      const earliest = days === undefined ? '' : daysAgo(days).slice(0, 10)
      return call.page(
        listed(call).filter(
          (product) =>
            product.updateTime >= earliest && (!isGoodsId || String(Boolean(product.materialId)) === isGoodsId),
        ),
        view,
      )
    }),
    post('/api/front/supplier/brand/mallBrandList', nothing, () => {
      // Brands with nothing on the shelf are left out. Products without a brand add undefined to
      // the set, which matches no brand's id.
      const sold = new Set(products.where(({ isShow }) => isShow === 1).map(({ brandId }) => brandId))
      const list = brands.where(({ id }) => sold.has(id)).map(({ id, brandName }) => ({ id, brandName }))
      return { list, total: list.length }
    }),
    get('/api/front/getAllList', (call) => call.page(listed(call), view)),
    get('/api/front/getAllSkuList', (call) => {
      const ids = call.list('detailSkuIds').map(Number)
      // Given ids replace the filters altogether, so a product off the shelf is found as well.
      // Unknown ids vanish through the empty array, and the set keeps a product from coming twice
      // when two of its versions are asked for.
      const rows = ids.length ? [...new Set(ids.flatMap((id) => productOfSku(world, id) ?? []))] : listed(call)
      const skus = rows.flatMap((product) => product.versions.map((version) => ({ product, version })))
      // A product found by one id brings all its versions along, so those that were not asked for
      // are dropped again.
      return call.page(
        ids.length ? skus.filter(({ version }) => ids.includes(version.id)) : skus,
        ({ product, version }) => skuEntry(world, product, version),
      )
    }),
    get('/api/front/product/detail/:id', (call): ProductDetail => {
      const product = found(products.get(call.id()), '商品')
      const { id, storeName, image, content, versions, attributes } = product
      const material = materials.get(product.materialId ?? 0)
      // Undefined for a product without a material; the ids and the model are passed as text, the
      // model as JSON.
      const goodsModelVO = material && {
        skuId: String(material.id),
        goodsId: String(material.goodsId),
        dmInfo: JSON.stringify(material.model),
      }
      // A film comes last in the slider, after the pictures. Without a material the product's own
      // image is the whole slider.
      const films = material?.video ? [material.video] : []
      return {
        productInfo: {
          id,
          storeName,
          sales: (id % 90) * 3,
          sliderImage: JSON.stringify([...(material?.pictures ?? [image]), ...films]),
          content,
          liliGoodsId: goodsModelVO?.goodsId,
        },
        productValue: Object.fromEntries(
          versions.map((version) => [
            version.suk,
            {
              id: version.id,
              productId: id,
              suk: version.suk,
              image: version.image,
              ...pricesOf(version),
              // Only the first is modelled.
              goodsModelVO: version === versions[0] ? goodsModelVO : undefined,
            },
          ]),
        ),
        productAttr: attributes,
        userCollect: bonds
          .where((bond) => isBond(bond, 'collect', 'product', id))
          .some(({ userId }) => userId === call.me.id),
      }
    }),
    get('/api/front/getDataCategory', ({ query }) => {
      // A missing `buyType` and "0" both mean either kind, as neither gives a number that counts
      // as true.
      const sold = products.where(
        ({ isShow, buyType }) => isShow === 1 && (!Number(query.buyType) || buyType === Number(query.buyType)),
      )
      // A product names its upper category as well as the lower one, so a parent is in the set
      // whenever its child is.
      const used = new Set(sold.flatMap(({ categoryIds }) => categoryIds))
      // Works down the tree and keeps a category if a product on the shelf uses it. The spread
      // makes new objects: filtering in place would shorten the tree that the other requests
      // share.
      const within = (categories: ProductCategory[]): ProductCategory[] =>
        categories.filter(({ id }) => used.has(id)).map((one) => ({ ...one, child: within(one.child ?? []) }))
      return within(productCategories)
    }),
    get('/api/front/category', () => productCategories),
    get('/api/admin/category/list/tree', () => productCategories),
  ]
}
