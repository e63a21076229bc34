/** A note that somebody has published; also how a brand introduces itself. */
export interface Note {
  id: number
  title: string
  /** HTML from the platform's editor. */
  desc: string
  /** Addresses of pictures joined by commas. */
  imageInfo?: string
  videoInfo?: string
  /** Addresses of files joined by commas. */
  attachment?: string
  avatar?: string
  createByName?: string
  likeNum?: number
}

/** What a feed shows side by side: 1 products, 2 and 4 goods of the libraries, 3 notes. */
export interface FeedItem extends Partial<Omit<Note, 'id'>> {
  id: number | string
  typeId: 1 | 2 | 3 | 4
  typeName?: string
  goodsName?: string
  price?: number
  image?: string
  thumbnail?: string
  goodsId?: string
  categoryPath?: string
  isCollected?: boolean
}
