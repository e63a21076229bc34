import type { GoodsCard } from './goods'
import type { Product } from './product'

/** A note of the community; also how a brand introduces itself. */
export interface Note {
  id: number
  title?: string
  /** HTML from the platform's editor. */
  desc?: string
  /** 1 pictures and text, 2 video. */
  type: 1 | 2
  /** Addresses of pictures joined by commas. */
  imageInfo?: string
  videoInfo?: string
  /** The picture that stands for the video. */
  coverUrl?: string
  /** Addresses of files joined by commas. */
  attachment?: string
  /** "1" personal, "2" for customers of an estate, "3" of a business district. */
  nodeSource: '1' | '2' | '3'
  /** 1 published, 2 withdrawn, 4 a draft; lists ask for drafts by 0. */
  status: 1 | 2 | 4
  /** Its author. */
  createBy: number
  createByName?: string
  avatar?: string
  createTime: string
  updateTime?: string
  /** Codes of regions. */
  province?: string
  city?: string
  district?: string
  systemTags?: { id: number; name: string }[]
  productList?: Product[]
  brandId?: number
  brandName?: string
  /** The estate, the show flat, the business district and the account of an estate that it was written for. */
  housesId?: number
  houseName?: string
  modeRoomId?: number
  modeRoomName?: string
  ebDistrictId?: number
  operationUid?: number
  operationName?: string
  /** 3: the account is an official one. */
  source?: number
  originatorName?: string
  likeNum?: number
  starNum?: number
  /** The signed-in user likes it, or has collected it. */
  like?: boolean
  star?: boolean
}

/** What is sent of a note that is written or changed. */
export interface NoteForm {
  id?: number | ''
  nodeSource: Note['nodeSource']
  type: Note['type']
  imageInfo: string
  videoInfo: string
  coverUrl: string
  title: string
  tagIds: number[]
  housesId: number | ''
  modeRoomId: number | ''
  modeRoomName: string
  ebDistrictId: number | ''
  operationUid: number | ''
  /** Joined by commas. */
  productIds: string
  desc: string
  enable: number
  brandId: number | ''
  attachment: string
  province: number | string
  city: number | string
  district: number | string
}

/** Somebody as the community knows them. */
export interface CommunityUser {
  uid: number
  nickname?: string
  avatar?: string
  /** How they describe themselves. */
  mark?: string
  fansNum?: number
  starNum?: number
  /** The signed-in user follows them. */
  follow: boolean
  /** Picture of their business card. */
  cardUrl?: string
}

/** An account under which an organisation publishes. */
export interface OperationAccount {
  uid: number
  realName?: string
}

/** An entry of a mixed list: either a note or a product. */
export interface NoteOrProduct {
  node?: Note
  product?: Product
  /** The note is collected. */
  star?: boolean
}

/** What a feed shows side by side: 1 products, 2 and 4 goods of the libraries, 3 notes. */
export interface FeedItem
  extends
    Partial<Omit<Note, 'id' | 'type' | 'brandId'>>,
    Partial<Pick<GoodsCard, 'goodsName' | 'price' | 'thumbnail' | 'goodsId' | 'categoryPath'>> {
  id: number | string
  typeId: 1 | 2 | 3 | 4
  typeName?: string
  image?: string
  isCollected?: boolean
}
