import type { Article, NoticeMessage } from '#contract/records/platform'
import type { Stored } from '../store/collection'

export interface ArticleRecord extends Article {
  /** Tags of tutorials. */
  tagIds: number[]
  /** Codes of the roles that it is published for; none means all. */
  roles: string[]
  isActivity: number
  recommend: boolean
  sort: number
}

export interface NoticeRecord extends NoticeMessage {
  /** Whom it tells. */
  userId: number
}

/** A to-do of a project, worded as the companion client's task service does. */
export interface ProjectTask extends Stored {
  projectId: number
  Name: string
  /** 0 not started, 1 in progress, 2 done. */
  State: number
  Detail: { UserName: string; Time: string; Type: string; Value: string }[]
}
