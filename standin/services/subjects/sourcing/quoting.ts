/*
 * Lets a factory answer the inquiries it received: it lists them, asks for a recommended product,
 * and saves and changes quotes. content checks the product in both save and update, and productOf
 * turns it into what is stored. A new quote takes its demand and factory from the inquiry and
 * waits undelivered until the shop hands it on; it can be changed until it is ordered. The brands
 * that a quote may name are listed and added here too.
 */
import * as v from 'valibot'
import type { BrandInquiry } from '#contract/records/quote'
import type { RecommendedQuote } from '#contract/records/sourcing'
import { allowed } from '../../http/allowed'
import { refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, text } from '../../http/shapes'
import { daysAgo, timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import { supplierUserOf } from '../account/companies'
import type { User } from '../account/records'
import { brandNameOf, brandsOf } from '../demands/quotes/quoteBrands'
import { bestFor } from './recommending'
import type { FindQuote } from './records'
import { customerOf, isClosed, productIdOf, quotationView, receivedView } from './views'

/**
 * Amounts arrive as text: 12.5 passes as a number, while words become NaN and fail at finite, and
 * -1 fails at the minimum.
 */
const amount = v.pipe(filled, v.transform(Number), v.finite(), v.minValue(0))
/**
 * Keys not named here are dropped by v.object, so a commission sent along never reaches the quote.
 */
const content = v.object({
  storeName: v.pipe(filled, v.maxLength(128)),
  image: filled,
  sliderImage: filled,
  supplierBrandId: id,
  unitName: v.pipe(filled, v.maxLength(10)),
  attr: v.tuple([v.object({ attrValues: v.pipe(filled, v.maxLength(50)) })]),
  attrValue: v.tuple([v.object({ cost: amount, price: amount, attrValue: text })]),
  storeProductExtend: v.object({
    freightAmount: amount,
    installAmount: amount,
    remark: v.pipe(text, v.maxLength(200)),
    attachmentUrl: text,
    supplyDay: v.pipe(filled, v.transform(Number), v.safeInteger(), v.minValue(0)),
  }),
})
const moment = v.pipe(text, v.isoDateTimeSecond())

/** A factory sees the demands that it was asked about, and quotes for them. */
export default function quoting(world: World) {
  const { findDemands, findInquiries, findQuotes, quoteBrands, dictionary } = world
  const isOwn = ({ orgId }: User) => {
    return (record: { orgId: number }) => orgId !== undefined && record.orgId === orgId
  }

  /** The product as it is kept: prices for others follow from it, and the commission isn't the factory's to say. */
  function productOf(me: User, { attr, attrValue, ...product }: v.InferOutput<typeof content>) {
    const [entry] = attrValue
    // A cost of 100 needs a price above 100, and 100 itself is refused. A cost of 0 skips the
    // rule, so a price of 0 is possible there.
    if (entry.cost && entry.price <= entry.cost) refuse('建议零售价必须大于供应价')
    const supplierId = supplierUserOf(world, me.orgId)?.id ?? 0
    if (!brandsOf(world, supplierId).some((brand) => brand.id === product.supplierBrandId)) refuse('品牌不存在')
    // The result has no brandAddPoint: save adds it, and update relies on its absence to keep the
    // stored one.
    return {
      ...product,
      supplierBrandName: brandNameOf(world, product.supplierBrandId),
      attrValue: [{ ...entry, suk: attr[0].attrValues, suggestPrice: entry.price }],
    }
  }
  const commission = () => Number(dictionary.find(({ label }) => label === 'DEFAULT_COMMISSION_RATE')?.value) || 0

  return [
    get('/api/admin/find/supplier/getReceivedList', (call) => {
      const inquiries = findInquiries.where(isOwn(call.me)).filter(({ demandId }) => {
        const demand = findDemands.get(demandId)
        // An inquiry whose demand is gone has no texts and drops out of the list.
        const texts = demand && [demand.description, demand.requirementNo, customerOf(world, demand)]
        return texts && mentions(call.query.keywords, ...texts)
      })
      return call.page(inquiries.toReversed(), (inquiry) => receivedView(world, inquiry))
    }),
    get('/api/admin/find/supplier/getQuotationList', (call) => {
      const quotes = findQuotes.where(isOwn(call.me)).map((quote) => quotationView(world, quote))
      const wanted = quotes.filter(({ storeProductName, requirementNo }) =>
        mentions(call.query.keywords, storeProductName, requirementNo),
      )
      return call.page(wanted.toReversed())
    }),
    get('/api/admin/find/supplier/getAiQuote', ({ me, query }): RecommendedQuote | null => {
      const demand = findDemands.find(({ requirementNo }) => requirementNo === query.requirementNo)
      // With an unknown number demand is undefined and no inquiry matches, so the check below also
      // answers for the demand that is used after it.
      const inquiry = findInquiries.find((one) => one.demandId === demand?.id && isOwn(me)(one))
      allowed(inquiry, { what: '需求' })
      const best = bestFor(world, me.orgId ?? 0, demand!)
      if (!best) return null
      // Goods in stock have a word in place of days, but the form for a quote takes a number, so
      // the word becomes 0.
      const supplyDay = best.supplyDay === '现货' ? 0 : best.supplyDay
      return { ...best, supplyDay, orgShortName: world.orgs.get(me.orgId ?? 0)?.shortName }
    }),
    post(
      '/api/admin/store/product/save',
      v.object({ ...content.entries, findInquiryId: id, validityTime: moment }),
      ({ me, body: { findInquiryId, validityTime, ...product } }) => {
        const { demandId, orgId } = allowed(findInquiries.get(findInquiryId), { what: '需求', by: isOwn(me) })
        const demand = findDemands.get(demandId)
        if (demand?.status === 3) refuse('该需求已结束')
        if (demand && isClosed(demand)) refuse('报价已截止')
        // The page counted from a moment ago.
        if (validityTime < daysAgo(-29)) refuse('报价有效期不能低于30天')
        // The commission starts at the default; the shop can change it later, as long as the quote
        // isn't ordered.
        const kept = { ...productOf(me, product), brandAddPoint: commission() }
        findQuotes.add({ demandId, orgId, product: kept, createTime: timeText(), validityTime, delivered: false })
      },
    ),
    // How long a quote holds was said when it was given.
    post(
      '/api/admin/store/product/update',
      v.object({ ...content.entries, id, findQuotationId: id }),
      ({ me, body: { id: productId, findQuotationId, ...product } }) => {
        // Both ids in the body must belong together: the product id of another quote is turned
        // away even if both quotes are the factory's own.
        const isIts = (quote: FindQuote) => isOwn(me)(quote) && productIdOf(quote) === productId
        const quote = allowed(findQuotes.get(findQuotationId), { what: '报价', by: isIts })
        if (quote.orderId) refuse('该报价已下单，不能修改')
        // Later fields win, so the form replaces what the factory may say, and the commission set
        // by the shop stays.
        findQuotes.change(quote, { product: { ...quote.product, ...productOf(me, product) } })
      },
    ),
    post('/api/admin/supplier/brand/findBrandInquiryBySupplierId', v.unknown(), ({ me }): BrandInquiry[] =>
      brandsOf(world, supplierUserOf(world, me.orgId)?.id ?? 0),
    ),
    post(
      '/api/admin/supplier/brand/addBrandInquiry',
      v.looseObject({ brandName: v.pipe(filled, v.maxLength(20)) }),
      ({ me, body: { brandName } }) => {
        const supplierId = supplierUserOf(world, me.orgId)?.id ?? refuse('您还没有加入企业')
        // The comparison is exact, so a name that differs only in capitals counts as another
        // brand.
        if (brandsOf(world, supplierId).some((brand) => brand.brandName === brandName)) refuse('该品牌已存在')
        quoteBrands.add({ supplierId, brandName })
      },
    ),
  ]
}
