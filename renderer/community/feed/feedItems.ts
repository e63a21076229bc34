import type { FeedItem } from '#contract/records/note'
import { listOf } from '@/core/values/lists'

export const isNote = ({ typeId }: FeedItem) => typeId === 3

/** What stands for an item: notes may have several pictures. */
export function picturesOf({ image, imageInfo, thumbnail }: FeedItem) {
  if (image) return [image]
  return imageInfo ? listOf(imageInfo) : thumbnail ? [thumbnail] : []
}

/** The width of all cards, and how high pictures and films are on them, by the kind of item. */
export const cardWidth = 260
const mediaHeights = { 1: 270, 2: 180, 3: 360, 4: 270 }
export const filmHeight = ({ typeId }: FeedItem) => mediaHeights[typeId]

/** Only a note's single picture keeps its proportions: `ratio` is its height by its width. */
export const keepsRatio = (item: FeedItem) => isNote(item) && picturesOf(item).length === 1

export function pictureHeight(item: FeedItem, ratio: number) {
  if (!picturesOf(item).length) return 0
  return keepsRatio(item) ? Math.max(180, Math.round(cardWidth * ratio)) : mediaHeights[item.typeId]
}

const footHeight = (item: FeedItem) => (item.typeId === 1 ? 72 : 48)

export const cardHeight = (item: FeedItem, ratio: number) =>
  pictureHeight(item, ratio) + (item.videoInfo ? filmHeight(item) : 0) + footHeight(item)
