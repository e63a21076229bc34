import type { Note } from '#contract/records/note'

export type Status = '0' | '1' | '2'

const published = { label: '已发布', value: '1' as Status }
const withdrawn = { label: '已下架', value: '2' as Status }
const drafts = { label: '草稿箱', value: '0' as Status }

interface Managing {
  tabs: { label: string; value: Status }[]
  /** The kinds of notes that are listed, joined by commas. */
  kinds: string
  /** Looks after the notes of a whole organisation, not only after their own. */
  forOthers: boolean
}

/** Who manages notes here, and which. */
export const managing: Record<string, Managing | undefined> = {
  AIRGUARD: { tabs: [published, withdrawn, drafts], kinds: '1', forOthers: false },
  BUSS_DISTRICT_ADMINS: { tabs: [published, withdrawn], kinds: '2,3', forOthers: true },
  SMALL_ADMIN: { tabs: [published, withdrawn], kinds: '', forOthers: true },
}

export const kindNames: Record<Note['nodeSource'], string> = { 1: '个人笔记', 2: '筑映获客笔记', 3: '商圈笔记' }
