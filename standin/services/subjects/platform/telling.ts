/*
 * Adds one unread notice per entry in a list of readers: a user listed twice gets two, and an
 * empty list adds none.
 */
import type { NoticeMessage } from '#contract/records/platform'
import { timeText } from '../../times'
import type { World } from '../../world'

export const [unread, read] = [0, 1] as const

export type News = Pick<NoticeMessage, 'type' | 'title' | 'content' | 'resourceId'>

/** Leaves a notice with each of them. */
export function tell({ notices }: World, readers: number[], news: News) {
  for (const userId of readers) notices.add({ ...news, userId, status: unread, createTime: timeText() })
}
