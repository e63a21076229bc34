import { defineAsyncComponent } from 'vue'
import type { openNotice as OpenNotice } from './notices/openNotice'

/** The user's phrases for quick answers. */
export const CommonReplies = defineAsyncComponent(() => import('./replies/CommonReplies.vue'))

/** What the groups said last that talked last. */
export const LatestMessages = defineAsyncComponent(() => import('./latest/LatestMessages.vue'))

/** Shows what a notice of the platform tells of, and takes it as read. */
export const openNotice: typeof OpenNotice = async (notice) => (await import('./notices/openNotice')).openNotice(notice)
