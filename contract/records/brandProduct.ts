/** A product of a factory's own library, which its price list shows. Sizes are in centimetres, money in yuan. */
export interface BrandMemberProduct {
  id: number
  storeName: string
  brand?: string
  productSpecifications?: string
  supplyPrice?: number
  /** Suggested retail price. */
  salesPrice?: number
  /** 1: both prices include tax. */
  isIncludingTax?: 0 | 1
  /** "现货" or days. */
  supplyDay?: string | number
  /** "现货" or "预售". */
  stockState?: string
  length?: number | string | null
  wide?: number | string | null
  high?: number | string | null
  unit?: string
  /** Cubic metres. */
  volume?: number | string | null
  /** Kilograms. */
  weight?: number | string | null
  /** Joined by commas, like those of the category. */
  styleTag?: string
  categoryTag?: string
  remark?: string
  /** Carried along for other programs. */
  salesArea?: string
  /** Addresses joined by commas; the first is the main picture. */
  image?: string
  brandMemberProductExpandJson?: {
    /** Further parameters, by their keys. */
    furnitureExpandJson?: Record<string, string | number | null>
  }
}

/** Drafts are their factory's own; everybody may see what it has published. */
export type BrandProductState = 'draft' | 'published'

/** What an import saves of each row. */
export type BrandProductDraft = Required<
  Omit<BrandMemberProduct, 'id' | 'image' | 'categoryTag' | 'salesArea' | 'brandMemberProductExpandJson'>
>
