import type { Activity } from '#contract/records/activity'
import type { Note as Shown } from '#contract/records/note'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** What is worked out from other records each time a note is shown. */
type Derived =
  | 'createBy'
  | 'createByName'
  | 'avatar'
  | 'systemTags'
  | 'productList'
  | 'brandName'
  | 'houseName'
  | 'operationName'
  | 'originatorName'
  | 'likeNum'
  | 'starNum'
  | 'like'
  | 'star'

/** Notes of brands' owners about their brand are its introduction. */
export interface Note extends Omit<Shown, Derived> {
  authorId: number
  /** The organisation for which it was written, when it isn't personal. */
  orgId?: number
  tagIds: number[]
  productIds: number[]
  /** Makes the note an activity, which the lists of notes leave out. */
  campaign?: Campaign
}

/** What an activity has beside its note. */
type Campaign = Pick<
  Activity,
  | 'campaignTag'
  | 'campaignStartTime'
  | 'campaignEndTime'
  | 'signupStartTime'
  | 'signupEndTime'
  | 'province'
  | 'city'
  | 'district'
  | 'address'
  | 'pageViews'
>

export interface SignUp extends Stored {
  /** The activity. */
  noteId: number
  userId: number
  inviterId?: number
  createTime: string
}

export const noteStates = { published: 1, withdrawn: 2, draft: 4 } as const

/** Channels of the home feed; a tag without a parent is a group of them. */
export interface Tag extends Stored {
  name: string
  parentId?: number
}

export const collections = { notes: collection<Note>(), tags: collection<Tag>(), signUps: collection<SignUp>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
