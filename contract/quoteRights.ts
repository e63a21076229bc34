import { isLocalQuote } from './quotes'
import type { QuoteType } from './records/quote'

/** What somebody's role says about quotes. Who runs a partner store's shop is both. */
export interface QuoteRole {
  isSmallAdmin: boolean
  isPartnerStore: boolean
  isProcurementStore: boolean
}

type Rule = (role: QuoteRole, type: QuoteType) => boolean

const ofShop: Rule = ({ isSmallAdmin }, type) => isSmallAdmin && (type === 1 || type === 6)
const ofPartner: Rule = ({ isPartnerStore }, type) => isPartnerStore && type === 1

/** The prices and points of a quote that people set, each with who may. All others follow from them. */
const rules = {
  platformAddPoint: ({ isPartnerStore }) => isPartnerStore,
  smallAddPoint: (role, type) => role.isProcurementStore || ofShop(role, type),
  guideAddPoint: ofShop,
  price: ({ isProcurementStore }, type) => type === 7 || (isProcurementStore && isLocalQuote(type)),
  suggestPrice: ofPartner,
  otPrice: (role, type) => role.isProcurementStore || ofPartner(role, type),
} satisfies Record<string, Rule>

export type SetPrice = keyof typeof rules
export type AddPoint = Extract<SetPrice, `${string}AddPoint`>

export const maySet = (role: QuoteRole, type: QuoteType, price: SetPrice) => rules[price](role, type)
