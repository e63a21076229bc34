import type { Article } from './platform'

/** What the home page offers beside its feed. */

export interface Banner {
  sort: number
  coverImageUrl: string
  /** A page of the workbench with its query. */
  imageLink: string
}

/** A tag whose notes and products the user wants to see. */
export interface Channel {
  tagId: number
  name: string
}

/** Channels that can be added. */
export interface ChannelGroup extends Channel {
  subTagList: { id: number; name: string }[]
}

/** Somebody whom the user follows. */
export interface FollowedUser {
  uid: number
  avatar: string
  nickname: string
}

/** Articles of a category. */
export interface ArticleGroup {
  artcileList: Article[]
}

/** What a service provider offers. */
export interface ServiceOffer {
  id: number
  title: string
  imageInput: string
  synopsis?: string
  updateTime?: string
}
