import type { BrandInquiry, QuotedProduct } from '#contract/records/quote'
import type { UploadEntry } from '@/core/forms/useUploadList'
import { ownPrice } from '../ownPrice'
import type { Typed } from '../typed'

/** What a supplier nearby says of its quote. */
export interface LocalFields {
  pictures: UploadEntry[]
  supplierId?: number
  brand?: BrandInquiry
  /** Specification. */
  attr: string
  materials: string
  length: Typed
  width: Typed
  height: Typed
  suggestPrice: Typed
  otPrice: Typed
  smallAddPoint: Typed
  unitName: string
  freightAmount: Typed
  installAmount: Typed
  customType: number
  supplyDay: Typed
  quoteNumber: Typed
  settleStage: string
  installExplain: string
  remark: string
}

export const blankFields: LocalFields = {
  pictures: [],
  supplierId: undefined,
  brand: undefined,
  attr: '',
  materials: '',
  length: '',
  width: '',
  height: '',
  suggestPrice: '',
  otPrice: '',
  smallAddPoint: 0,
  unitName: '件',
  freightAmount: '',
  installAmount: '',
  customType: 1,
  supplyDay: 0,
  quoteNumber: '',
  settleStage: '',
  installExplain: '',
  remark: '',
}

export function fieldsOf(quote: QuotedProduct): LocalFields {
  const entry = quote.attrValue?.[0]
  const terms = quote.storeProductExtend ?? {}
  const { supplierBrandId, supplierBrandName = '' } = quote
  return {
    ...blankFields,
    ...known({
      supplierId: quote.supplierId,
      brand: supplierBrandId ? { id: supplierBrandId, brandName: supplierBrandName } : undefined,
      attr: quote.attr?.[0]?.attrValues,
      materials: terms.materials,
      length: terms.length,
      width: terms.width,
      height: terms.height,
      suggestPrice: ownPrice(quote),
      otPrice: entry?.otPrice,
      smallAddPoint: quote.smallAddPoint,
      unitName: quote.unitName,
      freightAmount: terms.freightAmount,
      installAmount: terms.installAmount,
      customType: terms.customType,
      quoteNumber: terms.quoteNumber,
      settleStage: terms.settleStage,
      installExplain: terms.installExplain,
      remark: terms.remark,
    }),
    pictures: quote.image ? [{ url: quote.image }] : [],
    supplyDay: terms.supplyDay,
  }
}

const known = <T extends object>(fields: T) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => (value ?? undefined) !== undefined)) as {
    [Name in keyof T]?: NonNullable<T[Name]>
  }
