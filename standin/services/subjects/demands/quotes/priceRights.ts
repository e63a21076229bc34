import { maySet, type QuoteRole, type SetPrice } from '#contract/quoteRights'
import { isLocalQuote } from '#contract/quotes'
import type { QuoteType } from '#contract/records/quote'
import { refuse } from '../../../http/answers'
import type { World } from '../../../world'
import type { User } from '../../account/records'
import type { QuoteContent } from './quoteChanges'

export function quoteRoleOf({ orgs }: World, { role, orgId }: User): QuoteRole {
  const type = orgs.get(orgId ?? 0)?.type
  return {
    isSmallAdmin: role === 'SMALL_ADMIN',
    isPartnerStore: type === 'HY_PARTNER_STORE',
    isProcurementStore: type === 'PROCURE_STORE',
  }
}

const names: Record<SetPrice, string> = {
  platformAddPoint: '平台加点',
  smallAddPoint: '小店加点',
  guideAddPoint: '引流佣金',
  price: '零售价',
  suggestPrice: '建议零售价',
  otPrice: '吊牌价',
}
export type SetPrices = Partial<Record<SetPrice, number>>

/** What people have set of a quote's prices: the others only follow. */
function setPrices(type: QuoteType, { attrValue: [entry], ...points }: QuoteContent): SetPrices {
  const { platformAddPoint, smallAddPoint, guideAddPoint } = points
  const { price, suggestPrice, otPrice } = entry!
  return { platformAddPoint, smallAddPoint, guideAddPoint, otPrice, ...(type === 1 ? { suggestPrice } : { price }) }
}

/** Refuses prices and points that somebody else sets. */
export function checkRights(
  role: QuoteRole,
  type: QuoteType,
  before: SetPrices,
  after: SetPrices,
  may = (price: SetPrice) => maySet(role, type, price),
) {
  for (const price of Object.keys(after) as SetPrice[]) {
    if ((after[price] ?? 0) !== (before[price] ?? 0) && !may(price)) refuse(`您没有修改${names[price]}的权限`, 403)
  }
}

/** Whoever gave the quote names its prices and the shop's commission; shops correct local ones, but for that. */
export function checkQuoteRights(
  role: QuoteRole,
  type: QuoteType,
  before: QuoteContent,
  after: QuoteContent,
  isOwn: boolean,
) {
  const isLocal = isLocalQuote(type)
  const may = (price: SetPrice) => {
    if (maySet(role, type, price)) return true
    if (price === 'guideAddPoint') return false
    // Local quotes are written anew each time, without the platform's points.
    if (price === 'platformAddPoint') return isLocal && (isOwn || role.isSmallAdmin)
    return isOwn || (isLocal && role.isSmallAdmin && price !== 'smallAddPoint')
  }
  checkRights(role, type, setPrices(type, before), setPrices(type, after), may)
}
