import type { PublishingCompany } from '#contract/records/estate'
import { toPage } from '@/core/lists/page'
import { sameId } from '@/core/values/ids'
import { houseCompanyAudit, houseCompanyList } from '@/services/buildCompanyApi'

/**
 * Lets a company make show flats of an estate, or forbids it. The services turn round what holds, whatever is wished: a
 * colleague may have done the same already.
 */
export async function letPublish(houseId: number, { orgId, orgName }: PublishingCompany, allowed: boolean) {
  const { rows } = toPage(await houseCompanyList({ houseId, keywords: orgName, page: 1, limit: 100 }))
  const now = rows.find((company) => sameId(company.orgId, orgId))
  return now && (now.auditType === 1) === allowed ? { code: 200 } : houseCompanyAudit({ houseId, orgId })
}
