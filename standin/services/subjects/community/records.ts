import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

export interface Note extends Stored {
  title: string
  /** HTML. */
  desc: string
  /** Pictures, joined by commas. */
  imageInfo: string
  /** 1 pictures and text, 2 video. */
  type: 1 | 2
  authorId: number
  /** "1" personal, "2" for customers of an estate, "3" of a business circle. */
  nodeSource: '1' | '2' | '3'
  /** "0" draft, "1" published, "2" withdrawn. */
  status: '0' | '1' | '2'
  tagIds: number[]
  createTime: string
}

/** Channels of the home feed; a tag without a parent is a group of them. */
export interface Tag extends Stored {
  name: string
  parentId?: number
}

export const collections = { notes: collection<Note>(), tags: collection<Tag>() }

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
