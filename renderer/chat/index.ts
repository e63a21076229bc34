import { notBuiltYet } from '@/components/states/notBuiltYet'

/** The user's phrases for quick answers. */
export const CommonReplies = notBuiltYet<object>('常用回复')
