/*
 * Keeps what a project means to buy, and prices it. Goods quoted by suppliers and goods taken from
 * the mall are entries of one table, `quotes`, told apart by `quoteType`. Reading routes check the
 * caller with `projectSeenBy` and collect rows through `matching`, while changing routes check
 * with `projectOf`, so that whoever merely looks over a project can read its cart and not alter
 * it. Taking an entry out only sets its `deleteFlag`, and the export prices the same rows through
 * `budget`.
 */
import * as v from 'valibot'
import { isGone, isWholesale, logisticsOf, quoteTypeNames, subtotalOf, unitPrice } from '#contract/quotes'
import type { QuotedGoods } from '#contract/records/quote'
import { keepWorkbook } from '../../files/workbook'
import { found, refuse } from '../../http/answers'
import { del, get, post } from '../../http/routes'
import { id, ids, maybe, nothing, text } from '../../http/shapes'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { User } from '../account/records'
import { projectOf } from '../projects/owned'
import { projectSeenBy } from '../projects/overseenProjects'
import { quotedGoods } from './quotes/quotedProducts'
import type { Quote } from './records'
import { answerDemands } from './quotes/suppliers'

const fromFactory = 5
const fromShops = 6

const filter = v.looseObject({ projectId: id, quoteTypeList: maybe(ids), deleteFlag: maybe(v.boolean()) })

/** The cart of a project: what was quoted for it, and what it takes from the wholesale mall. */
export default function cart(world: World) {
  const { quotes, products } = world
  const view = (quote: Quote) => quotedGoods(world, quote)

  // Callers send only the id of an entry, so the project it belongs to is looked up from the entry
  // itself. `projectOf` is called for its refusal alone; changes must come after it.
  function entryOf(id: number, me: User) {
    const entry = found(quotes.get(id), '商品')
    projectOf(world, entry.projectId, me)
    return entry
  }

  function matching({ projectId, quoteTypeList, deleteFlag }: v.InferOutput<typeof filter>) {
    // Has to run before the rows are read, or quotes that have come due since the last request
    // would be missing from the list, the count and the export.
    answerDemands(world)
    // Without a `deleteFlag` the quote's own is compared with itself, so removed and present
    // entries both pass. No types, or an empty list of them, lets each type through. Quotes not
    // yet delivered stay out in either case.
    const rows = quotes.where(
      (quote) =>
        quote.projectId === projectId &&
        quote.delivered &&
        (!quoteTypeList?.length || quoteTypeList.includes(quote.quoteType)) &&
        (deleteFlag ?? quote.deleteFlag) === quote.deleteFlag,
    )
    return rows.toReversed()
  }
  // Mall goods and quoted goods live in two tables, so the type has to pick the table before
  // `productId` means anything. A product that is not found has an empty name.
  const nameOf = ({ productId, quoteType }: Quote) =>
    (isWholesale(quoteType) ? products : world.quotedProducts).get(productId)?.storeName ?? ''

  return [
    post(
      '/api/front/store/inquiry/product/saveWholesaleProduct',
      v.object({ projectId: id, storeProductId: id, skuId: id }),
      ({ me, body: { projectId, storeProductId: productId, skuId } }) => {
        projectOf(world, projectId, me)
        const { buyType } = found(products.get(productId), '商品')
        // Adding a variant that already lies in the cart raises its quantity, say from 1 to 2,
        // rather than making a second line. A removed entry is passed over, so the variant then
        // starts anew at 1.
        const same = quotes.find(
          (quote) =>
            quote.projectId === projectId && quote.skuId === skuId && isWholesale(quote.quoteType) && !quote.deleteFlag,
        )
        const quoteType = buyType === 2 ? fromFactory : fromShops
        if (same) quotes.change(same, { quantity: same.quantity + 1 })
        else quotes.add({ projectId, productId, skuId, quoteType, quantity: 1, deleteFlag: false, delivered: true })
      },
    ),
    post(
      '/api/front/product/child/demand/queryProjectProductChildCount',
      v.object({ projectId: id }),
      ({ me, body }) => {
        projectSeenBy(world, me, body.projectId)
        return matching({ ...body, deleteFlag: false }).length
      },
    ),
    post(
      '/api/front/product/child/demand/queryProjectProductChild',
      v.object({ ...filter.entries, keywords: maybe(text), page: maybe(id), limit: maybe(id) }),
      (call) => {
        projectSeenBy(world, call.me, call.body.projectId)
        // Names are matched before paging, so that pages are filled from, and counted over, the
        // matches alone.
        return call.page(
          matching(call.body).filter((quote) => mentions(call.body.keywords, nameOf(quote))),
          view,
        )
      },
    ),
    get('/api/front/product/child/demand/updateProductQuantity', (call) => {
      const quantity = call.id('quantity')
      if (quantity < 1 || quantity > 9999) refuse('数量应在 1 到 9999 之间')
      quotes.change(entryOf(call.id(), call.me), { quantity })
    }),
    del('/api/front/product/child/demand/deleteProjectProductById/:id', nothing, (call) => {
      quotes.change(entryOf(call.id(), call.me), { deleteFlag: true })
    }),
    post(
      '/api/front/product/child/demand/exportQuote',
      v.object({ ...filter.entries, productChildDemandRelIds: maybe(ids) }),
      async ({ me, body }) => {
        const project = projectSeenBy(world, me, body.projectId)
        const chosen = body.productChildDemandRelIds
        // No list of ids keeps all matching rows, whereas an empty one keeps none. Ids outside the
        // project have no effect, since the rows are already limited to it.
        const rows = matching(body).filter((quote) => !chosen || chosen.includes(quote.id))
        const goods = rows.flatMap((quote) => view(quote) ?? [])
        return { fileName: await keepWorkbook(world.files, `${project.name}报价清单`, budget(goods)) }
      },
    ),
  ]
}

/** What the goods cost, a line each, and all together. What can't be bought any more costs nothing. */
function budget(goods: QuotedGoods[]) {
  const costOf = (entry: QuotedGoods) => (isGone(entry) ? 0 : subtotalOf(entry))
  const lines = goods.map((entry) => {
    const { storeProductResponse: product, quoteType, quantity } = entry
    // Sizes that are left out count as 0: a length of 600 alone is written as 600mm*0mm*0mm.
    const { length = 0, width = 0, height = 0 } = product.storeProductExtend ?? {}
    return [
      product.storeName,
      product.supplierBrandName ?? '',
      product.attrValue?.[0]?.suk ?? '',
      `${length}mm*${width}mm*${height}mm`,
      quoteTypeNames[quoteType],
      product.unitName ?? '',
      unitPrice(entry),
      logisticsOf(product, 'freightAmount') || 0,
      logisticsOf(product, 'installAmount') || 0,
      quantity,
      isGone(entry) ? '已下架' : '',
      costOf(entry),
    ]
  })
  // The sum runs over unrounded costs and is rounded once in the last row: 0.1 + 0.2 becomes 0.3,
  // and `Number` keeps the cell a number. The blanks in that row put it under the subtotals.
  const total = goods.reduce((sum, entry) => sum + costOf(entry), 0)
  return [
    ['商品名称', '品牌', '规格', '尺寸', '商品类型', '计价单位', '零售价', '运费', '安装费', '数量', '状态', '小计'],
    ...lines,
    ['合计', '', '', '', '', '', '', '', '', '', '', Number(total.toFixed(2))],
  ]
}
