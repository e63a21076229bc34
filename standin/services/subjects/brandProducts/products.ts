/*
 * Serves the library of products that a factory keeps and the price list that others see of it.
 * Rows come in as drafts, get pictures and details, and are then published, which is what makes
 * them visible in priceListOf. Each change first finds the caller's factory and then checks that
 * the product belongs to it. The shapes drop keys they don't name, so a request can't set the
 * owner or the status of a product.
 */
import * as v from 'valibot'
import type { BrandMemberProduct } from '#contract/records/brandProduct'
import { allowed, only } from '../../http/allowed'
import { refuse, Said } from '../../http/answers'
import { post } from '../../http/routes'
import { filled, id, ids, none, number, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import type { BrandProduct } from './records'

/** What a factory offers to whoever asks, the newest first. */
export const priceListOf = ({ brandProducts }: World, orgId: number): BrandMemberProduct[] =>
  brandProducts.where((product) => product.orgId === orgId && product.status === 'published').toReversed()

const state = v.picklist(['draft', 'published'])
const tax = v.pipe(number, v.picklist([0, 1]))
/**
 * Zero is accepted, as for a price not yet known; anything below it is refused with this message.
 */
const price = v.pipe(number, v.minValue(0, '价格不能小于0'))

/**
 * A row to import needs a name and numeric sizes. It has no image, so a fresh draft can't be
 * published until a picture is added.
 */
const row = v.object({
  storeName: filled,
  brand: text,
  productSpecifications: text,
  supplyPrice: price,
  salesPrice: price,
  isIncludingTax: tax,
  supplyDay: text,
  stockState: text,
  length: number,
  wide: number,
  high: number,
  unit: text,
  volume: number,
  weight: number,
  styleTag: text,
  remark: text,
})

/** A product comes whole, but for the tax. Sizes are typed freely. */
const details = v.object({
  ...v.omit(row, ['isIncludingTax']).entries,
  id,
  storeName: text,
  length: text,
  wide: text,
  high: text,
  volume: text,
  weight: text,
  categoryTag: text,
  salesArea: text,
  image: text,
})

/** The library of products that each factory keeps. */
export default function products(world: World) {
  const { brandProducts } = world

  // Gives the organisation id that products are stored under, and refuses callers of another role
  // or without an organisation.
  function factoryOf(me: User) {
    only(me, 'SUPPLIER_ADMIN')
    return me.orgId ?? refuse('您还没有加入企业')
  }
  // Finds a product for a change, provided that the caller's factory owns it. The optional states
  // tell where the step may start from: publishing passes draft, while editing and deletion pass
  // none.
  const own = (me: User, productId: number, from?: BrandProduct['status'][]) => {
    const orgId = factoryOf(me)
    return allowed(brandProducts.get(productId), { what: '产品', by: (product) => product.orgId === orgId, from })
  }

  return [
    // Factories look through their own library, others through a factory's price list.
    post(
      '/api/admin/brandMemberProduct/pageBrandMemberProduct',
      v.looseObject({ orgId: none(id), keywords: v.optional(text, ''), status: none(state) }),
      (call) => {
        const { orgId, keywords, status } = call.body
        // This branch comes before factoryOf so that a shop can read the list, too. Keywords and
        // status play no part in it, since priceListOf holds published products alone.
        if (orgId) return call.page(priceListOf(world, orgId))
        const mine = factoryOf(call.me)
        // Joining with spaces keeps the end of one field from running into the start of the next;
        // missing fields count as empty.
        const holds = ({ storeName, brand, productSpecifications, styleTag, categoryTag }: BrandProduct) =>
          mentions(keywords, [storeName, brand, productSpecifications, styleTag, categoryTag].join(' '))
        // Without a status the factory sees its published products, so drafts have to be asked
        // for.
        const rows = brandProducts.where(
          (product) => product.orgId === mine && product.status === (status ?? 'published') && holds(product),
        )
        return call.page(rows.toReversed())
      },
    ),
    post('/api/admin/brandMemberProduct/saveDraft', v.pipe(v.array(row), v.nonEmpty()), ({ me, body }) => {
      const orgId = factoryOf(me)
      // The first row of a workbook stands first in the library, too.
      for (const product of body.toReversed()) brandProducts.add({ ...product, orgId, status: 'draft' })
      // Answers with the code 0, where publishing answers 200.
      return new Said('保存成功', null, 0)
    }),
    post('/api/admin/brandMemberProduct/update', details, ({ me, body: { id, ...sent } }) => {
      const product = own(me, id)
      // A draft may be saved with gaps. Once published, a product can no longer lose its name or
      // its supply days.
      if (product.status === 'published' && !(sent.storeName && sent.supplyDay))
        refuse('已入库产品的名称和供货天数不能为空')
      brandProducts.change(product, sent)
    }),
    post(
      '/api/admin/brandMemberProduct/updateImg',
      v.object({ id, images: v.pipe(v.array(filled), v.maxLength(10, '最多只能保存10张图片')) }),
      ({ me, body }) => {
        // The list replaces the former pictures as one comma-separated text. An empty list gives
        // an empty text, which keeps a draft from being published.
        brandProducts.change(own(me, body.id), { image: body.images.join(',') })
      },
    ),
    post('/api/admin/brandMemberProduct/batchWarehousing', v.object({ ids }), ({ me, body }) => {
      for (const productId of body.ids) {
        const product = own(me, productId, ['draft'])
        // The picture is checked here because drafts arrive without one; the message names the
        // product so that the user can find it in a batch.
        if (!product.storeName || !product.supplyDay || !product.image)
          refuse(`“${product.storeName || '未命名产品'}”信息不完善`)
        brandProducts.change(product, { status: 'published' })
      }
    }),
    post('/api/admin/brandMemberProduct/deleteBrandMemberProduct', v.object({ ids }), ({ me, body }) => {
      for (const productId of body.ids) brandProducts.remove(own(me, productId))
    }),
  ]
}
