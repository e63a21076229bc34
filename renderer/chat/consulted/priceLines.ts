import type { ConsultedProduct } from '#contract/records/chat'

/** What a product costs: distributors see what they pay for it, everybody else its tag price. */
export function priceLines(product: Partial<ConsultedProduct['productInfo']>, roles: string[]) {
  const { price = '-', otPrice = '-', inboundPrice = '-', wholesalePrice = '-', buyType } = product
  if (!roles.includes('AIRGUARD')) return { first: `￥${price}`, last: `吊牌价：¥${otPrice}` }
  const last = `零售价：¥${price}`
  if (buyType === 1) return { first: `分销进货价：￥${inboundPrice}`, kind: 'distribution', last }
  if (buyType === 2) return { first: `批发进货价：￥${wholesalePrice}`, kind: 'wholesale', last }
  return { first: `￥${price}`, last }
}
