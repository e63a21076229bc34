/*
 * Turns the fields of the quote form into the product that the store's service takes, for a new
 * quote or for one that was given before. Both ways share common, which renames the fields, and
 * priceEntry, which makes the one row of prices. newQuote surrounds them with fixed values for the
 * rest of a product, while changedQuote lays them over the stored product, so that what the form
 * doesn't hold stays as it was. Nothing is sent from here.
 */
import dayjs from 'dayjs'
import type { FindQuotation } from '#contract/records/sourcing'
import type { QuoteFields } from './quoteFields'

/** What new quotes are filed under, and the brand's commission on them in percent. */
interface QuoteDefaults {
  cateId: number | string
  commission: number | string
}

/**
 * Without a start dayjs takes the present moment, which is how a new quote counts from now. Days
 * can be typed text, hence Number: '30' counted from the 1st of January at 08:00 ends on the 31st
 * at 08:00.
 */
const validUntil = (from: string | Date | undefined, days: number | string) =>
  dayjs(from).add(Number(days), 'day').format('YYYY-MM-DD HH:mm:ss')

/** What the store's service takes of a quote, be it new or not. */
function common({ images, title, spec, unit, brand, ...fields }: QuoteFields) {
  // The order of the uploads matters: the first picture is also the main image, while both lists
  // hold all of them. Without uploads these become '', [] and '[]'.
  const pictures = images.map(({ url }) => url)
  return {
    image: pictures[0] ?? '',
    sliderImages: pictures,
    sliderImage: JSON.stringify(pictures),
    storeName: title,
    keyword: title,
    unitName: unit,
    supplierBrandId: brand,
    attr: [{ attrName: '规格', attrValues: spec, id: 0 }],
    storeProductExtend: {
      freightAmount: fields.freight,
      installAmount: fields.installFee,
      remark: fields.remark,
      attachmentUrl: fields.attachments.map(({ url }) => url).join(','),
      supplyDay: fields.supplyDay,
    },
  }
}

/**
 * The key 规格 is the one that common names in attr. A spec 'A1' is written as {"规格":"A1"}, from
 * which specIn reads 'A1' again.
 */
const priceEntry = ({ cost, price, spec }: QuoteFields) => ({
  cost,
  price,
  otPrice: price,
  suggestPrice: price,
  attrValue: JSON.stringify({ 规格: spec }),
})

/** The store's service wants its columns of prices, filled or not. */
const stock = { stock: '0', goodsIds: '', barCode: '', weight: '0', volume: '0' }
/**
 * Only newQuote adds these rows of placeholders; the factory's own figures travel in attrValue.
 */
const priceColumns = {
  attrValueAll: [
    {
      image: '',
      cost: '0',
      platformPrice: '',
      wholesalePrice: '',
      price: '0',
      grossMargin: '',
      otPrice: '0',
      supplyMargin: '0',
      ...stock,
    },
  ],
  attrValueColumn: [{ cost: '0', price: '0', otPrice: '0', singleArea: 0, supplyMargin: '0', ...stock }],
  attrValueAllColumn: [
    {
      cost: '0',
      platformPrice: '',
      wholesalePrice: '',
      price: '0',
      grossMargin: '',
      otPrice: '0',
      singleArea: 0,
      supplyMargin: '0',
      ...stock,
    },
  ],
  attrValueWholesaleColumn: [
    {
      cost: '0',
      price: '0',
      platformAddPoint: '0',
      wholesalePrice: '',
      otPrice: '0',
      singleArea: 0,
      discount: 0,
      wholesaleDiscount: 0,
      grossMarginShow: 0,
      ...stock,
    },
  ],
  attrValueSaleColumn: [
    {
      cost: '0',
      platformPrice: '',
      inboundPrice: '',
      price: '0',
      singleArea: 0,
      totalPoint: '0',
      otPrice: '0',
      discount: 0,
      commissionRate: 0,
      commission: 0,
      ...stock,
    },
  ],
}

/** A new quote, as a product of the store. */
export const newQuote = (fields: QuoteFields, findInquiryId: number, { cateId, commission }: QuoteDefaults) => ({
  ...common(fields),
  ...priceColumns,
  productTemplateId: 60,
  videoLink: '',
  goodType: 3,
  storeInfo: '商品简介',
  brandAddPoint: commission,
  cateIds: [cateId],
  cateId,
  sort: 0,
  giveIntegral: 0,
  ficti: 0,
  unitType: true,
  isShow: true,
  isBenefit: false,
  isNew: false,
  isGood: false,
  isHot: false,
  isBest: false,
  tempId: 1,
  synType: 2,
  attrValue: [
    {
      ...priceEntry(fields),
      0: '10',
      2: '18',
      4: '1',
      image: '',
      stock: 999999,
      supplyMargin: '',
      goodsIds: '',
      barCode: '',
      weight: '0',
      volume: '0',
    },
  ],
  otherAttr: [],
  selectRule: '',
  isSub: false,
  content: '',
  specType: false,
  id: 0,
  couponIds: [],
  coupons: [],
  activity: ['默认', '秒杀', '砍价', '拼团'],
  buyType: '10',
  unitValue: '1',
  virtualGoods: 0,
  tagIds: [],
  tags: '',
  draft: false,
  findInquiryId,
  validityTime: validUntil(undefined, fields.validity),
})

/** A quote that was given, with what its form says now. It holds as long as it did. */
export function changedQuote(fields: QuoteFields, { id, productDetail, createTime }: FindQuotation) {
  // Later spreads win, so the stored product has to come first. A plain spread would replace
  // storeProductExtend as a whole, so it is merged once more at the end to keep the keys that the
  // form doesn't know. Validity counts from createTime: correcting a quote of 30 days on its tenth
  // day doesn't prolong it.
  const next = common(fields)
  return {
    ...productDetail,
    ...next,
    findQuotationId: id,
    attrValue: [{ ...productDetail?.attrValue?.[0], ...priceEntry(fields) }],
    validityTime: validUntil(createTime || undefined, fields.validity),
    storeProductExtend: { ...productDetail?.storeProductExtend, ...next.storeProductExtend },
  }
}
