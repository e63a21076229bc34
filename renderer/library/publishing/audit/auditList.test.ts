/*
 * Checks what loadAudited sends to the mocked goodsAuthList, not what it returns.
 */
import { expect, test, vi } from 'vitest'
import { goodsAuthList } from '@/services/goodsAuditApi'
import { firstQuestion, loadAudited } from './auditList'

vi.mock('@/services/goodsAuditApi')

// Only an end at midnight moves to 23:59:59. An end of 10:31:07 stays, or the range would reach
// past the chosen moment.
test.each([
  ['typed', '2027-01-05 00:00:00', '2027-01-05 23:59:59'],
  ['clicked', '2027-01-05 23:59:59', '2027-01-05 23:59:59'],
  ['until now', '2027-01-05 10:31:07', '2027-01-05 10:31:07'],
])('a range of days that is %s holds its last day', async (_, end, endDate) => {
  await loadAudited({ ...firstQuestion, page: 1, limit: 20, days: ['2027-01-01 00:00:00', end] })
  expect(goodsAuthList).toHaveBeenLastCalledWith(expect.objectContaining({ startDate: '2027-01-01 00:00:00', endDate }))
})

// The same choice goes out under each state. Only PASS keeps category 7, brand 3 and DOWN; the
// others fall back to firstQuestion, whose empty path is joined to ''.
test('what was chosen where goods have passed hides none of those that wait or were refused', async () => {
  const chosen = {
    ...firstQuestion,
    page: 1,
    limit: 20,
    categoryPath: ['7'],
    brandId: '3',
    marketEnable: 'DOWN' as const,
  }
  await loadAudited({ ...chosen, authFlag: 'PASS' })
  const all = { categoryPath: '', brandId: undefined, marketEnable: 'UPPER' }
  expect(goodsAuthList).toHaveBeenLastCalledWith(
    expect.objectContaining({ categoryPath: '7', brandId: '3', marketEnable: 'DOWN' }),
  )
  for (const authFlag of ['TOBEAUDITED', 'REFUSE'] as const) {
    await loadAudited({ ...chosen, authFlag })
    expect(goodsAuthList).toHaveBeenLastCalledWith(expect.objectContaining(all))
  }
})
