import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** What a user keeps, likes or follows: one record for each. */
export interface Bond extends Stored {
  userId: number
  kind: 'collect' | 'like' | 'follow' | 'channel'
  /** "GOODS", "note", "product", "room" (a show flat), "user" or "tag". */
  of: string
  target: number
}

export const isBond = (bond: Bond, kind: Bond['kind'], of: Bond['of'], target: number) =>
  bond.target === target && bond.kind === kind && bond.of === of

/** The last time that somebody looked at goods. */
interface Sight extends Stored {
  userId: number
  skuId: number
}

/** Goods that somebody has bought, for themselves and their organisation. */
export interface Asset extends Stored {
  userId: number
  orgId?: number
  skuId: number
  /** What was paid for it, and the order. */
  price?: number
  orderId?: string
  createTime: string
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

export const collections = {
  bonds: collection<Bond>(),
  assets: collection<Asset>(),
  footprints: collection<Sight>(),
  goodsFiles: collection<GoodsFile>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
