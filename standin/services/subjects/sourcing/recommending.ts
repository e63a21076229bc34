import type { BrandMemberProduct } from '#contract/records/brandProduct'
import type { World } from '../../world'
import { priceListOf } from '../brandProducts/products'
import type { FindDemand } from './records'

const pairs = (text: string) => Array.from({ length: Math.max(0, text.length - 1) }, (_, at) => text.slice(at, at + 2))

/** How well a product answers a demand: its category has to be named, and each further word that both use counts. */
function fitness({ storeName, categoryTag, styleTag, productSpecifications }: BrandMemberProduct, words: string) {
  const categories = (categoryTag || storeName.slice(-2)).split(/[,，、/\s]+/).filter(Boolean)
  if (!categories.some((category) => words.includes(category))) return 0
  const own = new Set(pairs([storeName, styleTag, productSpecifications].join(' ')))
  return 1 + [...own].filter((pair) => words.includes(pair)).length
}

/** The product of a factory's price list that answers a demand best, if one does. */
export function bestFor(world: World, orgId: number, { description }: FindDemand) {
  const rated = priceListOf(world, orgId).map((product) => ({ product, fits: fitness(product, description) }))
  return rated.filter(({ fits }) => fits).sort((a, b) => b.fits - a.fits)[0]?.product
}
