// Front API: demands for services, and accounts for the people whom they concern.
import type { DeliveryAccount } from '#contract/records/account'
import type { ChildDemand } from '#contract/records/demand'
import type { Project } from '#contract/records/project'
import type { Id } from '@/core/operation'
import { design, front } from './platform'

/** Names the version of its record, which that of `projectApi` doesn't. */
export const publishProject = design.post<Project>('/codesign/project/publishProject', { fixed: { version: 1.1 } })
/** Releases a demand for a service. */
export const pcReleaseDemandServiceInquiry = front.post('/api/front/project/demand/rel/pcReleaseDemandServiceInquiry')

export const findUserListByPhones = front.find<DeliveryAccount[]>('/api/front/findUserListByPhones')
/** Makes an account for a phone number. */
export const registerUsers = front.put<Pick<DeliveryAccount, 'uid'>, [phone: Id]>('/api/front/registerUsers/{phone}')
export const registerProcureStore = front.post<Pick<DeliveryAccount, 'uid'>>('/api/front/registerProcureStore')

export const getChildDemandDetail = front.get<ChildDemand, [childDemandId: Id]>(
  '/api/front/child/demand/getChildDemandDetail/{childDemandId}',
)

export { inquiryProductInfo } from './demandApi'
export { getOwnProjectsPage } from './projectApi'
