import dayjs from 'dayjs'
import type { FindQuotation, RecommendedQuote } from '#contract/records/sourcing'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { refusalOf } from '@/core/response'
import { addressesIn, listOf } from '@/core/values/lists'

/** What a factory fills in when it quotes. Days are one of the usual numbers, or a text that was typed. */
export interface QuoteFields {
  images: UploadEntry[]
  title: string
  brand: number | ''
  spec: string
  cost: number | string
  price: number | string
  unit: string
  supplyDay: number | string
  validity: number | string
  freight: number | string
  installFee: number | string
  remark: string
  attachments: UploadEntry[]
}

export const blankQuote: QuoteFields = {
  images: [],
  title: '',
  brand: '',
  spec: '',
  cost: '',
  price: '',
  unit: '件',
  supplyDay: 0,
  validity: 30,
  freight: '',
  installFee: '',
  remark: '',
  attachments: [],
}

const daysBetween = (from: string, to: string) => Math.round(dayjs(to).diff(from, 'day', true))
const stored = (urls: string[], nameOf: (index: number) => string): UploadEntry[] =>
  urls.map((url, uid) => ({ uid, name: nameOf(uid), url, status: 'success' }))
/** An empty text is in stock; only what isn't there at all has to be asked for. */
const supplyDayOf = (days?: number | string | null) =>
  days === undefined
    ? ''
    : days === '' || days === null
      ? 0
      : ([0, 30, 45, 60].find((usual) => usual === Number(days)) ?? days)

/** What tells a version apart, from the values of a JSON text; undefined where there is none. */
export function specIn(attributes?: string) {
  try {
    const record: unknown = JSON.parse(attributes ?? '')
    return record && typeof record === 'object' ? Object.values(record).join(' ') : undefined
  } catch {
    return undefined
  }
}

/** A quote that was given. Without its product there is nothing to correct. */
export function fieldsOfQuote({ productDetail: product, validityTime, createTime }: FindQuotation): QuoteFields {
  if (!product) throw refusalOf()
  const { storeProductExtend: extend = {}, attrValue: [first = {}] = [] } = product
  const pictures = addressesIn(product.sliderImage)
  return {
    images: pictures.length
      ? stored(pictures, (index) => `image${index}`)
      : product.image
        ? [{ uid: -1, name: 'main.jpg', url: product.image, status: 'success' }]
        : [],
    title: product.storeName,
    brand: product.supplierBrandId ?? '',
    spec: first.suk || (specIn(first.attrValue) ?? ''),
    cost: first.cost ?? product.cost ?? '',
    price: first.price ?? product.price ?? '',
    unit: product.unitName || '件',
    supplyDay: supplyDayOf(extend.supplyDay),
    validity: validityTime && createTime ? daysBetween(createTime, validityTime) : 30,
    freight: extend.freightAmount ?? '',
    installFee: extend.installAmount ?? '',
    remark: extend.remark ?? '',
    attachments: stored(listOf(extend.attachmentUrl), (index) => `附件${index + 1}`),
  }
}

function validityOf({ validityTime, createTime }: RecommendedQuote) {
  const days = validityTime && createTime ? daysBetween(createTime, validityTime) : 0
  return days > 0 ? days : validityTime || '30'
}

/** What a factory's price list has for a demand. The brand is still to be chosen. */
export const fieldsOfRecommendation = (recommended: RecommendedQuote): QuoteFields => ({
  ...blankQuote,
  images: stored(listOf(recommended.image), () => 'main.jpg'),
  title: recommended.storeName,
  spec: recommended.productSpecifications ?? '',
  cost: recommended.supplyPrice ?? '',
  price: recommended.salesPrice ?? '',
  unit: recommended.unit || '件',
  supplyDay: supplyDayOf(recommended.supplyDay),
  validity: validityOf(recommended),
  freight: '0.00',
  installFee: '0.00',
  remark: recommended.remark ?? '',
})
