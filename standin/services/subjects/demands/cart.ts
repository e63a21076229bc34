import * as v from 'valibot'
import { allowed } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { del, get, post } from '../../http/routes'
import { id, maybe, nothing, text } from '../../http/shapes'
import type { World } from '../../world'
import type { User } from '../account/records'
import { isMember } from '../projects/owned'
import { lastProjectId } from '../projects/records'
import type { CartEntry } from './records'

const fromFactory = 5
const fromShops = 6

/** The cart of a project: products of the mall with their prices. */
export default function cart({ cart, projects, showFlats, products, brands }: World) {
  const projectOf = (projectId: number, me: User) => {
    const project = projectId > lastProjectId ? showFlats.get(projectId) : projects.get(projectId)
    return allowed(project, { what: '项目', by: isMember(me) })
  }
  const entryOf = (id: number, me: User) => {
    const entry = found(cart.get(id), '商品')
    projectOf(entry.projectId, me)
    return entry
  }

  function view(entry: CartEntry) {
    const { storeName = '', image = '', price = 0, brandId = 0 } = products.get(entry.productId) ?? {}
    const sku = { id: entry.skuId, image, price, wholesalePrice: price * 0.8, suk: '默认规格' }
    const measures = { materials: '棉麻', length: 2100, width: 900, height: 820, freightAmount: 0, installAmount: 0 }
    return {
      ...entry,
      productChildDemandRelId: entry.id,
      storeProductResponse: {
        storeName,
        image,
        isShow: 1,
        unitName: '件',
        supplierBrandName: brands.get(brandId)?.brandName,
        attrValue: [sku],
        storeProductExtend: measures,
        storeProductAlterPrice: { ...measures, alterPrice: price },
      },
    }
  }

  return [
    post(
      '/api/front/store/inquiry/product/saveWholesaleProduct',
      v.object({ projectId: id, storeProductId: id, skuId: id }),
      ({ me, body: { projectId, storeProductId: productId, skuId } }) => {
        projectOf(projectId, me)
        const product = found(products.get(productId), '商品')
        const same = cart.find((entry) => entry.projectId === projectId && entry.skuId === skuId && !entry.deleteFlag)
        const quoteType = product.buyType === 2 ? fromFactory : fromShops
        if (same) cart.change(same, { quantity: same.quantity + 1 })
        else cart.add({ projectId, productId, skuId, quoteType, quantity: 1, deleteFlag: false })
      },
    ),
    post('/api/front/product/child/demand/queryProjectProductChildCount', v.object({ projectId: id }), ({ body }) => {
      return cart.where(({ projectId, deleteFlag }) => projectId === body.projectId && !deleteFlag).length
    }),
    post(
      '/api/front/product/child/demand/queryProjectProductChild',
      v.looseObject({
        projectId: id,
        quoteTypeList: maybe(v.array(id)),
        deleteFlag: maybe(v.boolean()),
        keywords: maybe(text),
      }),
      (call) => {
        const { projectId, quoteTypeList, deleteFlag, keywords } = call.body
        projectOf(projectId, call.me)
        const rows = cart.where(
          (entry) =>
            entry.projectId === projectId &&
            (!quoteTypeList?.length || quoteTypeList.includes(entry.quoteType)) &&
            (deleteFlag ?? entry.deleteFlag) === entry.deleteFlag &&
            Boolean(products.get(entry.productId)?.storeName.includes(keywords ?? '')),
        )
        return call.page(rows.toReversed(), view)
      },
    ),
    get('/api/front/product/child/demand/updateProductQuantity', (call) => {
      const quantity = call.id('quantity')
      if (quantity < 1 || quantity > 9999) refuse('数量应在 1 到 9999 之间')
      cart.change(entryOf(call.id(), call.me), { quantity })
    }),
    del('/api/front/product/child/demand/deleteProjectProductById/:id', nothing, (call) => {
      cart.change(entryOf(call.id(), call.me), { deleteFlag: true })
    }),
  ]
}
