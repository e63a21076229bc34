// Front API: the application for a withdrawal, and what became of it.
import type { WithdrawalStep } from '#contract/records/withdrawal'
import type { Id } from '@/core/operation'
import { admin, front } from './platform'

/** Asks for the withdrawal of what one has earned. */
export const extractCash = front.post('/api/front/extract/cash')
/** What happened to a withdrawal. */
export const extractRecordList = front.get<WithdrawalStep[]>('/api/front/user/extract/record/list')
/** Writes a workbook of withdrawals: the given ones, or all of a status. */
export const exportUserExtract = admin.get<{ fileName: string }, [query: { ids: Id[] | ''; status: Id }]>(
  '/api/admin/export/excel/exportUserExtract',
  { joinLists: true },
)

export { withdrawalPageList } from './incomeApi'
