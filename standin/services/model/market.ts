import type { Stored } from '../store/collection'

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

/** Something that can be bought in the wholesale mall (`buyType` 2) or in small shops (1). */
export interface Product extends Stored {
  storeName: string
  image: string
  price: number
  otPrice: number
  buyType: 1 | 2
  brandId?: number
  tagIds: number[]
}

export interface Note extends Stored {
  title: string
  /** HTML. */
  desc: string
  /** Pictures, joined by commas. */
  imageInfo: string
  /** 1 pictures and text, 2 video. */
  type: 1 | 2
  authorId: number
  /** "1" personal, "2" for customers of an estate, "3" of a business circle. */
  nodeSource: '1' | '2' | '3'
  /** "0" draft, "1" published, "2" withdrawn. */
  status: '0' | '1' | '2'
  tagIds: number[]
  createTime: string
}

/** Channels of the home feed; a tag without a parent is a group of them. */
export interface Tag extends Stored {
  name: string
  parentId?: number
}

export interface ServiceOffer extends Stored {
  title: string
  synopsis: string
  imageInput: string
  /** HTML. */
  content: string
  /** Value of the dictionary of service types. */
  cid: string
  orgId: number
  /** 4 published, with `hide` 1; 6 taken off the shelf, with 2. */
  status: number
  hide: number
  recommend: boolean
  updateTime: string
}

export interface Banner extends Stored {
  scene: string
  sort: number
  coverImageUrl: string
  imageLink: string
}

/** What a user keeps, likes or follows: one record for each. */
export interface Bond extends Stored {
  userId: number
  kind: 'collect' | 'like' | 'follow' | 'channel'
  /** "GOODS", "note", "product", "user" or "tag". */
  of: string
  target: number
}

/** A file of some goods (`type` 0), or a user's download of one: 2 asked for, 1 finished. */
export interface GoodsFile extends Stored {
  goodId?: number
  fileName: string
  filePath: string
  fileSize?: number
  type: 0 | 1 | 2
  createBy: number
  createTime: string
  downloadTime?: number
  downloadLocalFilePath?: string | null
}

/** A product in the cart of a project. `quoteType` tells how it came there: 5 and 6 from the wholesale mall. */
export interface CartEntry extends Stored {
  projectId: number
  productId: number
  skuId: number
  quoteType: number
  quantity: number
  deleteFlag: boolean
}
