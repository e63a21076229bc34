/** An event that an organisation invites people to. It is a note of its own kind. */
export interface Activity {
  nodeId: number
  title?: string
  coverUrl?: string
  /** Joined by commas. */
  campaignTag?: string
  /** Times are written "yyyy-MM-dd HH:mm:ss"; old records lack the seconds. */
  campaignStartTime?: string
  campaignEndTime?: string
  signupStartTime?: string
  signupEndTime?: string
  /** Names of regions. Some cities have no districts. */
  province?: string
  city?: string
  district?: string
  address?: string
  /** HTML from the platform's editor. */
  introduction?: string
  /** 1 published, 2 withdrawn, 4 a draft. */
  status: 1 | 2 | 4
  /** How many have signed up, like it, have collected it and have looked at it. */
  registration?: number
  likeNum?: number
  starNum?: number
  pageViews?: number
  createTime: string
  updateTime: string
  /** The group in which its guests talk. */
  imGroupId?: string
}

/** Somebody who has signed up for an activity. */
export interface Registration {
  uid: number
  nickName?: string
  phone: string
  /** Who invited them. */
  inviterNickName?: string
  inviterId?: number
  createTime: string
}
