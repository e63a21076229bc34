// Front API: the application for a withdrawal, and what became of it.
import type { WithdrawalStep } from '#contract/records/withdrawal'
import { service, type Id } from '@/core/operation'

const home = service('homeUrl', 'login')
const front = service('city_list', 'login')
const admin = service('article', 'admin')

/** Asks for the withdrawal of what one has earned. */
export const extractCash = home.post('/api/front/extract/cash')
/** What happened to a withdrawal. */
export const extractRecordList = front.get<WithdrawalStep[]>('/api/front/user/extract/record/list')
/** Writes a workbook of withdrawals: the given ones, or all of a status. */
export const exportUserExtract = admin.get<{ fileName: string }, [query: { ids: Id[] | ''; status: Id }]>(
  '/api/admin/export/excel/exportUserExtract',
  { joinLists: true },
)

export { withdrawalPageList } from './incomeApi'
