import type { ImUser } from './account'

/** What the messaging service keeps beside the messages themselves. */

/** An entry of the address book. */
export interface ContactEntry {
  lxuUid: number
  avatar?: string
  nickName?: string
  /** Category label, such as "云助理", or the contact's department. */
  deptName?: string
  realName?: string
  phone?: string
  orgName?: string
}

/** The signed-in user's phrase for quick answers. */
export interface CommonReply {
  id: number
  lxuUid: number
  message: string
}

/** The id is the target of the group's conversation. */
export interface ImGroup {
  id: string
  name: string
  portraitUri?: string
  /** The design project that the group talks about. */
  projectId?: number
}

export interface GroupMember {
  /** 0 owns the group. */
  role: number
  user: ImUser
}

/** What a group consults about, and who asks. */
export interface GroupSpecMessages {
  commonProductIdList: number[]
  distributeProductIdList: number[]
  wholesaleProductIdList: number[]
  nodeIdList: number[]
  idList: number[]
  orderIdList: string[]
  inquirerLxuUid: number
}

/** Private, or a group's. */
export type ConversationType = 1 | 3

export interface ConversationId {
  conversationType: ConversationType
  /** The partner's `rongCloudUid`, or the group's id. */
  targetId: string
}

export interface ChatMessage extends ConversationId {
  messageUId: string
  /** "RC:TxtMsg", "RC:ImgMsg", "RC:HQVCMsg", "RC:ImgTextMsg" or "ST:GrpNtf". */
  messageType: string
  /** By kind of message. */
  content: Record<string, unknown>
  senderUserId: string
  sentTime: number
  /** 1 sent by the signed-in user, 2 received. */
  messageDirection: 1 | 2
}

export interface ChatConversation extends ConversationId {
  unreadMessageCount: number
  latestMessage: ChatMessage | null
}

/** Content of a card about a product or an order; the platform's other clients write it. */
export interface SpecialCard {
  content: 'good' | 'order'
  title: string
  imageUri?: string
  /** The price, as text. */
  url: string
  /** JSON with `productId` or `orderId`. */
  extra: string
  /** Of an order, as shown. */
  status?: string
}

/** Content of a notice about a group's members. */
export interface GroupNotice {
  operation: string
  data?: { operatorNickname?: string; targetUserDisplayNames?: string[] }
}

/** A design project as it is shown within a conversation. */
export interface ProjectCard {
  type: 'project'
  id: number
  name: string
  code: string
  coverImageUrl?: string
  version: string
}

/** Filters of the address book for contacts of companies. */
export type ContactTypes = Partial<Record<'factory' | 'provider', { subTypes: { type: string; typeName: string }[] }>>

/** A product that a customer asks about. */
export interface ConsultedProduct {
  productInfo: {
    id: number
    storeName: string
    image?: string
    /** JSON: a list of addresses. */
    sliderImage?: string
    price?: number
    otPrice?: number
    /** What a distributor and a wholesaler pay. */
    inboundPrice?: number
    wholesalePrice?: number
    /** 1 distribution, 2 wholesale. */
    buyType: number
    stock?: number
    /** HTML. */
    content?: string
  }
  /** Values are joined by commas. */
  productAttr?: { attrName: string; attrValues?: string }[]
}

/** What that customer has ordered. */
export interface ConsultedOrder {
  orderId: string
  status: number
  refundStatus: number
  payPrice?: number
  freightPrice?: number
  shippingType: string
  mark?: string
  outTradeNo?: string
  createTime: string
  payTime?: string
  deliverTime?: string
  userAddress?: string
  realName?: string
  userPhone?: string
  orderInfoList?: { brandLogUrl?: string; brandName?: string; image?: string; storeName: string; sku?: string }[]
}
