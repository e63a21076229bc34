// Front API: local demands and their quotes, share records. Admin service: companies.
import type { ChildDemandEntry } from '#contract/records/demand'
import type { AdminCompany, CompanyChange, ReadLicence } from '#contract/records/organisation'
import type { BrandInquiry } from '#contract/records/quote'
import type { Rows } from '#contract/records/rows'
import type { ShareRecord } from '#contract/records/share'
import type { Id } from '@/core/operation'
import { admin, front } from './platform'

export const localChildDemandPage = front.find<Rows<ChildDemandEntry>>('/api/front/child/demand/localChildDemandPage')
/** Tells under which quote type the chosen materials can be inquired about locally; refuses a mixed choice. */
export const checkLocalMaterials = front.get<number>('/api/front/project/demand/rel/checkLocalMaterials')
/** Releases them as a local demand; answers with the id of its share record. */
export const pcLocalReleaseDemand = front.post<number>('/api/front/project/demand/rel/pcLocalReleaseDemand')

/** Quotes a product; `inquiryProductUpdate` changes a quote. */
export const inquiryProductSave = front.post('/api/front/store/inquiry/product/save')
/** Takes the whole record back. */
export const editCompany = front.post('/api/front/supplier/user/editCompany')
export const findBrandInquiryBySupplierId = front.find<BrandInquiry[]>(
  '/api/front/supplier/brand/findBrandInquiryBySupplierId',
)
export const addBrandInquiry = front.post<BrandInquiry>('/api/front/supplier/brand/addBrandInquiry')

/** Shared inquiries and order links. */
export const shareRecordPage = front.find<Rows<ShareRecord>>('/api/front/share/record/shareRecordPage')
/** Lets an order link take effect that waits for it. */
export const updateShareStatus = front.put<unknown, [id: Id]>('/api/front/share/record/updateShareStatus/{id}')

export const queryCompanyList = admin.get<Rows<AdminCompany>, []>('/api/admin/company/queryCompanyList')
export const adminEditCompany = admin.post<unknown, [company: CompanyChange]>('/api/admin/company/editCompany')
/** Reads the picture of a document, such as a business licence. */
export const aliyunOcr = front.find<ReadLicence>('/api/front/company/aliyunOcr')

export { inquiryProductUpdate } from './demandApi'
export { companyDetail } from './storePageApi'
