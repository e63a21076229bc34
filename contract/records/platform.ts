/** What many screens look up. */

/** A province, a city or a district. */
export interface Region {
  /** The code by which records name the region. */
  cityId: number
  id: number
  name: string
  child?: Region[]
}

/** A notice of the platform: 0 and 1 tell of a demand, 2 of a quote. */
export interface NoticeMessage {
  id: number
  title?: string
  content?: string
  type: number
  /** Two ids joined by a comma: parent and child demand, or product and its quote lines. */
  resourceId?: string
  /** 0: unread. */
  status: number
  createTime: string
}

/** `content` is HTML from the platform's editors. */
export interface Article {
  id: number
  title: string
  synopsis?: string
  imageInput?: string
  author?: string
  content?: string
  cid: number
  createTime: string
}

/** What a role has to know: ids of tags of articles, joined by commas. */
export interface LearningRole {
  tagIdList?: string
}
