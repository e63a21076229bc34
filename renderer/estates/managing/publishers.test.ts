/*
 * Checks that the services are called only where the right a company holds differs from the one
 * wished for, as each call turns it round.
 */
import { expect, test, vi } from 'vitest'
import { houseCompanyAudit, houseCompanyList } from '@/services/buildCompanyApi'
import { letPublish } from './publishers'

vi.mock('@/services/buildCompanyApi')

test.each([
  ['given', 0, true, 1],
  ['taken away', 1, false, 1],
  ['what a colleague has given already stays', 1, true, 0],
  ['what a colleague has taken away already stays away', 0, false, 0],
])("a company's right to publish: %s", async (_, auditType, allowed, calls) => {
  vi.mocked(houseCompanyAudit).mockReset().mockResolvedValue({ code: 200 })
  const company = { orgId: 5, orgName: '拾光', legalRepre: '', phone: '', auditType }
  // A company with a similar name and the opposite right comes first, so a choice by anything but
  // the id would fail.
  const others = [{ ...company, orgId: 6, orgName: '拾光里', auditType: 1 - auditType }]
  vi.mocked(houseCompanyList).mockResolvedValue({ code: 200, data: { list: [...others, company], total: 2 } })
  expect(await letPublish(7, company, allowed)).toEqual({ code: 200 })
  expect(houseCompanyAudit).toHaveBeenCalledTimes(calls)
})
