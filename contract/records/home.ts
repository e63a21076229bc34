import type { Article } from './platform'

/** What the home page offers beside its feed. */

export interface Banner {
  sort: number
  coverImageUrl?: string
  /** A page of the workbench with its query. */
  imageLink?: string
}

/** A tag whose notes and products the user wants to see. */
export interface Channel {
  tagId: number
  name: string
}

/** Channels that can be added. */
export interface ChannelGroup extends Channel {
  subTagList?: { id: number; name: string }[]
}

/** Somebody whom the user follows. */
export interface FollowedUser {
  uid: number
  avatar?: string
  nickname?: string
}

/** Articles of a category. */
export interface ArticleGroup {
  artcileList?: Article[]
}

/** What a service provider offers, as lists and cards show it. */
export interface ServiceOffer {
  id: number
  title: string
  imageInput?: string
  synopsis?: string
  updateTime?: string
  /** Value of the dictionary of service types. */
  cid?: string
  /** Who offers it. */
  orgName?: string
  /** HTML. */
  content?: string
}

/**
 * The same as its provider keeps it. `status` and `hide` tell its state together: 4 and 1 published, 2 and 0 saved, 6 and
 * 2 taken down by the platform, 3 and 0 under review.
 */
export interface ManagedService extends ServiceOffer {
  cid?: string
  content?: string
  status: 2 | 3 | 4 | 6
  hide: 0 | 1 | 2
  createUser?: string
  createTime?: string
  updateUser?: string
}
