import type { Article, NoticeMessage } from '#contract/records/platform'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** An item of a dictionary: a setting of the platform, or a choice in a form. */
interface DictEntry extends Stored {
  code: string
  label: string
  text: string
  value: string
  enabled: boolean
}

/** Where on a shop's home page an article stands; those of "live" are recent activities, past ones, homes made over. */
export type ShopSection = 'tryOn' | 'me' | 'home' | `live${number}`

export interface ArticleRecord extends Article {
  /** Tags of tutorials. */
  tagIds: number[]
  /** Codes of the roles that it is published for; none means all. */
  roles: string[]
  isActivity: number
  recommend: boolean
  sort: number
  /** A shop has written it, for its home page. */
  shop?: { orgId: number; section: ShopSection }
}

interface NoticeRecord extends NoticeMessage {
  /** Whom it tells. */
  userId: number
}

export const collections = {
  dictionary: collection<DictEntry>(),
  articles: collection<ArticleRecord>(2000),
  notices: collection<NoticeRecord>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
