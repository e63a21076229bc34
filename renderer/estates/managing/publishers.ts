import type { PublishingCompany } from '#contract/records/estate'
import { foundIn } from '@/core/lists/foundIn'
import { sameId } from '@/core/values/ids'
import { houseCompanyAudit, houseCompanyList } from '@/services/buildCompanyApi'

/**
 * Lets a company make show flats of an estate, or forbids it. The services turn round what holds, whatever is wished: a
 * colleague may have done the same already.
 */
export async function letPublish(houseId: number, { orgId }: PublishingCompany, allowed: boolean) {
  const now = await foundIn<PublishingCompany>(
    (company) => sameId(company.orgId, orgId),
    (wish) => houseCompanyList({ ...wish, houseId, keywords: '' }),
  )
  return (now.auditType === 1) === allowed ? { code: 200 } : houseCompanyAudit({ houseId, orgId })
}
