import type { AuditState, SaleState } from '#contract/records/goods'
import { makeStale } from '@/core/answers'
import { act } from '@/core/forms/act'
import { pick } from '@/core/values/pick'
import { esGoodsSearch } from '@/services/buyerMallApi'
import { authGoods, goodsAuthList } from '@/services/goodsAuditApi'

export const auditTabs: { label: string; value: AuditState }[] = [
  { label: '待审核', value: 'TOBEAUDITED' },
  { label: '已通过', value: 'PASS' },
  { label: '已驳回', value: 'REFUSE' },
]

/** What "重置" takes back. Category and search text stay. */
export const filters = {
  createBy: '',
  dmId: undefined as string | undefined,
  brandId: undefined as string | undefined,
  marketEnable: 'UPPER' as SaleState | undefined,
  days: null as [string, string] | null,
}

export const firstQuestion = {
  ...filters,
  authFlag: 'TOBEAUDITED' as AuditState,
  keywords: '',
  categoryPath: [] as string[],
}
export type AuditQuestion = typeof firstQuestion

export function loadAudited(question: AuditQuestion & { page: number; limit: number }) {
  const { page, limit, days, ...asked } = question
  // What was chosen in fields that only these have says nothing about others.
  if (asked.authFlag !== 'PASS') Object.assign(asked, pick(firstQuestion, ['categoryPath', 'marketEnable', 'brandId']))
  const waiting = asked.authFlag === 'TOBEAUDITED'
  return goodsAuthList({
    ...asked,
    pageNumber: page,
    pageSize: limit,
    marketEnable: asked.marketEnable ?? '',
    startDate: days?.[0],
    // Days that are typed begin at midnight, also the last one.
    endDate: days?.[1].replace('00:00:00', '23:59:59'),
    categoryPath: asked.categoryPath.join(),
    // Whoever waits longest comes first.
    ...(waiting ? { sort: 'update_time', order: 'asc' } : { sort: 'review_time', order: 'desc' }),
  })
}

/** Lets goods into the libraries, or sends them back. */
export const decide = (ids: string, authFlag: 'PASS' | 'REFUSE', refusal: object = {}) =>
  authGoods(ids, { auth_flag: 1, authFlag, ...refusal })
export async function pass(ids: string) {
  await act(() => decide(ids, 'PASS'), { done: '操作成功' })
  // The audit doesn't wait for the libraries, which offer more goods now.
  void makeStale(esGoodsSearch)
}
