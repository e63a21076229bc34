/*
 * Fills the product library of each supplier organisation. A few fixed lines come first, then
 * goods of the factory's own brands from the catalogue; both become offers, are completed with
 * derived values and are stored as published or draft. All variety comes from ids and positions,
 * not from chance, so the same data gives the same library.
 */
import type { BrandMemberProduct } from '#contract/records/brandProduct'
import { drawn } from '../../http/addresses'
import type { World } from '../../world'
import { categoryNames } from '../publishing/categories'
import type { Material } from '../publishing/records'
import { catalogueOf } from '../publishing/seedGoods'

/**
 * Organisations, brands and the catalogue are read below, so they must be in place before this
 * seed runs.
 */
export const after = ['account', 'publishing']

/**
 * The sizes are length, width and height in that order, in centimetres, as offerOf relies on.
 */
type Line = [name: string, category: string, style: string, price: number, drawing: string, size: number[]]

/** What customers ask for, whatever the libraries hold. */
const wanted: Line[] = [
  ['藤编落地灯', '落地灯', '侘寂', 420, 'floorLamp-c8a070-3', [45, 45, 160]],
  ['云石吊灯', '吊灯', '中古', 860, 'pendant-e8dcc0-5', [60, 60, 40]],
  ['亚麻三人位沙发', '沙发', '奶油风', 2980, 'sofa-d8cbb8-7', [230, 95, 82]],
  ['黑胡桃圆茶几', '茶几', '现代简约', 1260, 'coffeeTable-6b4a34-2', [90, 90, 38]],
]

type Offer = Omit<BrandMemberProduct, 'id'>

const offerOf = ([storeName, categoryTag, styleTag, supplyPrice, drawing, [length, wide, high]]: Line): Offer => ({
  storeName,
  categoryTag,
  styleTag,
  supplyPrice,
  length,
  wide,
  high,
  image: drawn(`goods/${drawing}`),
  productSpecifications: `${length}*${wide}*${high}cm`,
})

/** Libraries call goods by maker, style, room, the thing itself and its model. */
function offerOfGoods({ goodsName, categoryPath, pictures, ...goods }: Material, cost: number): Offer {
  // Words are taken by position: 'A B C D E F' gives style B, thing D and model 'E F'. A name of
  // fewer than four words is kept whole as the thing.
  const [, style = '', , thing = goodsName, letters = '', number = ''] = goodsName.split(' ')
  // Brings goods to the scale of the fixed lines: a side of 2300 becomes 230.
  const [length, wide, high] = [goods.length, goods.width, goods.height].map((side) => side / 10)
  return {
    storeName: thing,
    categoryTag: categoryNames(categoryPath).at(-1) ?? '',
    styleTag: style,
    supplyPrice: Math.round(cost * 0.6),
    length,
    wide,
    high,
    image: pictures.join(','),
    productSpecifications: `${letters} ${number}`,
  }
}

/** How long an offer takes, what it weighs and the like: a bit of everything. */
function completed(offer: Offer, index: number, brand: string): Offer {
  const { supplyPrice = 0, length, wide, high } = offer
  // Cubic centimetres to cubic metres: 230 × 95 × 82 gives 1.7917, stored as 1.792. The weight
  // uses the unrounded value, here 71.67, rounded up to 72.
  const volume = (Number(length) * Number(wide) * Number(high)) / 1_000_000
  const isStocked = index % 4 === 0
  return {
    ...offer,
    brand,
    salesPrice: Math.round(supplyPrice * 1.6),
    isIncludingTax: index % 3 ? 1 : 0,
    supplyDay: isStocked ? '现货' : ['30', '45', '20'][index % 3],
    stockState: isStocked ? '现货' : '预售',
    unit: '件',
    volume: Number(volume.toFixed(3)),
    weight: Math.ceil(volume * 40),
    remark: ['', '可定制颜色和尺寸', '含安装配件', ''][index % 4],
    salesArea: '',
    brandMemberProductExpandJson:
      index % 2 ? undefined : { furnitureExpandJson: { color: '原色', environmentalStandard: 'E0', paint: '' } },
  }
}

/** Each factory offers what its brands have in the libraries; some has only just been imported. */
export function seed(world: World) {
  const { orgs, brands, brandProducts } = world
  const sold = catalogueOf(world).sold()
  for (const { id: orgId, shortName } of orgs.where(({ type }) => type === 'SUPPLIER_STORE')) {
    // Goods belong to a factory through their brand; those without a known brand fall out.
    const own = sold.filter(({ goods }) => brands.get(goods.brandId ?? 0)?.orgId === orgId).slice(0, 46)
    // Factories get different fixed lines: id 4 drops the first and fourth, id 5 just the third.
    // Positions are counted over the joined list.
    const offers = [
      ...wanted.filter((_, index) => (orgId + index) % 3 !== 1).map(offerOf),
      ...own.map(({ goods, cost }) => offerOfGoods(goods, cost)),
    ].map((offer, index) => completed(offer, index, shortName))
    for (const [index, offer] of offers.entries()) {
      // The first ten are always published; after that 12, 15, 18 and so on are drafts.
      const isDraft = index >= 10 && index % 3 === 0
      // Workbooks bring neither pictures nor categories, and not always a price.
      const missing = { image: '', categoryTag: '', ...(index % 2 && { supplyPrice: 0, salesPrice: 0 }) }
      // Draft 12 stays complete, being divisible by four. Drafts 15 and 18 lose picture and
      // category, and 15, being odd, its prices as well.
      const isBare = isDraft && index % 4 !== 0
      brandProducts.add({ ...offer, ...(isBare && missing), orgId, status: isDraft ? 'draft' : 'published' })
    }
  }
}
