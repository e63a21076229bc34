import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** A category of materials. Its key is a text, since such numbers are too large for a number of the page. */
export interface Category extends Stored {
  key: string
  name: string
  parentKey: string
}

/** A model, material, group or scene of the libraries; the id is that of its only SKU. */
export interface Material extends Stored {
  goodsId: number
  goodsName: string
  thumbnail: string
  price: number
  length: number
  width: number
  height: number
  /** Keys from the top category down. */
  categoryPath: string[]
  /** What it is to the companion client. */
  dmInfo: { id: number; class: 'mod' | 'mat' | 'group' | 'project' }
  brandId?: number
  /** Who published it. */
  ownerId: number
  authFlag: 'TOBEAUDITED' | 'PASS' | 'REFUSE' | null
  marketEnable: 'DRAFT' | 'UPPER' | 'DOWN'
  publicLibrary: boolean
  recommendMaterial: boolean
  releaseTime: string
}

export interface Brand extends Stored {
  brandName: string
  brandLogo: string
  orgId?: number
  ownerId?: number
  recommend: boolean
  /** 4 = approved. */
  status: number
}

export const collections = {
  categories: collection<Category>(),
  materials: collection<Material>(30_001),
  brands: collection<Brand>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
