/*
 * Lets a shop run its search: it lists demands, picks factories and asks them, reads their quotes,
 * sets its commission and delivers a quote to the customer. Rights hang on the demand, whose orgId
 * is the shop's; an inquiry or a quote carries the factory's orgId and is traced back to its
 * demand. Asking moves a demand to status 2, and delivering a quote lets the customer order it.
 */
import * as v from 'valibot'
import type { FactoryCandidate, FactoryInquiryRecord } from '#contract/records/sourcing'
import { allowed } from '../../http/allowed'
import { found, refuse } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, id, ids } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { mentions } from '../../words'
import type { Org, User } from '../account/records'
import { regionText } from '../platform/regions'
import { bestFor } from './recommending'
import type { FindDemand, FindQuote } from './records'
import { customerOf, isClosed, quotationView, quoteOfProduct, requirementView } from './views'

/** A shop looks for goods: it asks factories, and hands on what fits. */
export default function finding(world: World) {
  const { findDemands, findInquiries, findQuotes, orgs, users } = world

  const isOwn = ({ orgId }: User) => {
    // Two missing orgIds would be equal, so a user without an organisation is turned away before
    // the comparison.
    return (demand?: FindDemand) => orgId !== undefined && demand?.orgId === orgId
  }
  const demandOf = (me: User, requirementNo?: string) =>
    allowed(
      findDemands.find((demand) => demand.requirementNo === requirementNo),
      { what: '需求', by: isOwn(me) },
    )
  // The quote's own orgId is the factory's, so ownership is decided by the demand behind it.
  const quoteOf = (me: User, quote?: FindQuote) =>
    allowed(quote, { what: '报价', by: ({ demandId }) => isOwn(me)(findDemands.get(demandId)) })
  const wasAsked = (demand: FindDemand, org: Org) =>
    Boolean(findInquiries.find(({ demandId, orgId }) => demandId === demand.id && orgId === org.id))

  const candidate = (demand: FindDemand, org: Org): FactoryCandidate => ({
    supplierOrgId: org.id,
    orgShortName: org.shortName,
    legalRepre: org.legal,
    phone: org.phone,
    address: regionText(org.provinceCode, org.cityCode, org.areaCode) + org.address,
    isInquiry: wasAsked(demand, org) ? 1 : 0,
    isAiRecommend: Boolean(bestFor(world, org.id, demand)),
  })

  return [
    get('/api/admin/find/originLandStore/receivedList', (call) => {
      const { keywords } = call.query
      // No status in the query means all of them.
      const states = call.list('status').map(Number)
      const demands = findDemands
        .where(isOwn(call.me))
        .filter(({ status }) => !states.length || states.includes(status))
        .filter((demand) => mentions(keywords, demand.description, demand.requirementNo, customerOf(world, demand)))
      return call.page(demands.toReversed(), (demand) => requirementView(world, demand))
    }),
    get('/api/admin/find/originLandStore/supplierSearch', (call) => {
      const demand = demandOf(call.me, call.query.requirementNo)
      const factories = orgs
        .where(({ type }) => type === 'SUPPLIER_STORE')
        .filter(({ name, shortName, phone }) => mentions(call.query.keywords, name, shortName, phone))
        .map((org) => candidate(demand, org))
      // Recommended factories come first; the sort is stable, so within both groups the order
      // stays. The array is fresh from map, and sorting it in place touches no stored list.
      return call.page(factories.sort((a, b) => Number(b.isAiRecommend) - Number(a.isAiRecommend)))
    }),
    post(
      '/api/admin/find/originLandStore/confirmInquiry',
      v.object({ requirementNo: filled, orgIds: v.pipe(ids, v.nonEmpty()) }),
      ({ me, body }) => {
        const demand = demandOf(me, body.requirementNo)
        if (demand.status === 3) refuse('该需求已结束')
        if (isClosed(demand)) refuse('报价已截止')
        // Duplicates go first, and everything is checked before the first inquiry is written, so a
        // refusal leaves no half of the request behind. With 5, 5 and 8 asked for and 5 asked
        // earlier, one inquiry is added, for 8.
        const factories = [...new Set(body.orgIds)].map((orgId) => found(orgs.get(orgId), '工厂'))
        if (factories.some(({ type }) => type !== 'SUPPLIER_STORE')) refuse('只能向工厂询价')
        // A colleague may have asked some of them meanwhile.
        const asked = factories.filter((org) => !wasAsked(demand, org))
        if (!asked.length) refuse('所选工厂均已询价')
        for (const org of asked) findInquiries.add({ demandId: demand.id, orgId: org.id, createTime: timeText() })
        findDemands.change(demand, { status: 2 })
      },
    ),
    get('/api/admin/find/originLandStore/inquiryList', (call) =>
      call.page(
        findInquiries.where(({ demandId }) => isOwn(call.me)(findDemands.get(demandId))).toReversed(),
        ({ createTime, orgId, demandId }): FactoryInquiryRecord => ({
          createTime,
          orgShortName: orgs.get(orgId)?.shortName ?? '',
          requirementNo: findDemands.get(demandId)?.requirementNo ?? '',
        }),
      ),
    ),
    get('/api/admin/find/originLandStore/quotationList', (call) => {
      // Quotes are turned into views before the search, because the keywords are matched against
      // names as the view gives them.
      const quotes = findQuotes
        .where(({ demandId }) => isOwn(call.me)(findDemands.get(demandId)))
        .map((quote) => quotationView(world, quote))
        .filter((quote) =>
          mentions(call.query.keywords, quote.storeProductName, quote.requirementNo, quote.supplierName),
        )
      return call.page(quotes.toReversed())
    }),
    post(
      '/api/admin/store/product/updatePlatformAddPrice',
      v.object({
        productId: id,
        platformAddPoint: v.literal(0),
        brandAddPoint: v.pipe(id, v.minValue(0), v.maxValue(100)),
      }),
      ({ me, body: { productId, brandAddPoint } }) => {
        const quote = quoteOf(me, quoteOfProduct(world, productId))
        // An order has taken its price and earnings from the quote, so the commission is fixed
        // from then on.
        if (quote.orderId) refuse('该报价已下单，不能修改佣金率')
        findQuotes.change(quote, { product: { ...quote.product, brandAddPoint } })
      },
    ),
    post('/api/admin/find/originLandStore/deliver', v.unknown(), (call) => {
      const quote = quoteOf(call.me, findQuotes.get(call.id('findQuotationId')))
      if (quote.delivered) refuse('该报价已交付')
      // isOnOffer wants a validity that lies ahead, so a quote delivered after its time could not
      // be ordered anyway.
      if (quote.validityTime < timeText()) refuse('该报价已过有效期')
      findQuotes.change(quote, { delivered: true })
    }),
    get('/api/admin/find/originLandStore/randomCustomerService', (call) => {
      const people = users.where(({ orgId, registered }) => orgId === call.id('supplierOrgId') && registered)
      // With nobody registered the index is 0 and the answer undefined, not an error.
      return people[Math.floor(Math.random() * people.length)]?.id
    }),
  ]
}
