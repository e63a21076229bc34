// Admin service: inquiries to factories, their quotes and orders, and their library of products.
import type { BrandMemberProduct, BrandProductDraft } from '#contract/records/brandProduct'
import type { BrandInquiry } from '#contract/records/quote'
import type { Rows } from '#contract/records/rows'
import type { PhoneAccount } from '#contract/records/account'
import type {
  AiFindOrder,
  FactoryCandidate,
  FactoryInquiryRecord,
  FindQuotation,
  FindRequirement,
  FollowUpRecord,
  ReceivedDemand,
  RecommendedQuote,
} from '#contract/records/sourcing'
import type { Id } from '@/core/operation'
import { admin, front } from './platform'

export const inquiryList = admin.get<Rows<FactoryInquiryRecord>>('/api/admin/find/originLandStore/inquiryList')
/** Inquiries that the user's store has received. */
export const receivedList = admin.get<Rows<FindRequirement>>('/api/admin/find/originLandStore/receivedList')
export const supplierSearch = admin.get<Rows<FactoryCandidate>>('/api/admin/find/originLandStore/supplierSearch')
/** Sends an inquiry to the chosen suppliers. */
export const confirmInquiry = admin.post('/api/admin/find/originLandStore/confirmInquiry')
export const quotationList = admin.get<Rows<FindQuotation>>('/api/admin/find/originLandStore/quotationList')
/** Hands a quotation to whoever asked for it. */
export const deliver = admin.post<unknown, [findQuotationId: Id]>(
  '/api/admin/find/originLandStore/deliver?findQuotationId={findQuotationId}',
)
/** Somebody of a supplier's customer service to chat with. */
export const randomCustomerService = admin.get<Id | null>('/api/admin/find/originLandStore/randomCustomerService')

/** Goods in stock have null for the days until they are delivered. */
const inStock = { nulls: ['supplyDay'] }

/** Demands that a supplier has received, and the quotes that it has given. */
export const getReceivedList = admin.get<Rows<ReceivedDemand>>('/api/admin/find/supplier/getReceivedList')
export const getQuotationList = admin.get<Rows<FindQuotation>>('/api/admin/find/supplier/getQuotationList', inStock)
/** A quote for a demand, out of the supplier's price list. */
export const getAiQuote = admin.get<RecommendedQuote | null>('/api/admin/find/supplier/getAiQuote', inStock)
export const storeProductSave = admin.post('/api/admin/store/product/save')
export const storeProductUpdate = admin.post('/api/admin/store/product/update')
export const adminFindBrandInquiryBySupplierId = admin.find<BrandInquiry[]>(
  '/api/admin/supplier/brand/findBrandInquiryBySupplierId',
)
export const adminAddBrandInquiry = admin.post('/api/admin/supplier/brand/addBrandInquiry')

export const storeOrderList = admin.get<Rows<AiFindOrder>>('/api/admin/store/order/list')
export const updatePlatformAddPrice = admin.post('/api/admin/store/product/updatePlatformAddPrice')

export const pageBrandMemberProduct = admin.find<Rows<BrandMemberProduct>>(
  '/api/admin/brandMemberProduct/pageBrandMemberProduct',
)
/** Keeps all of them, or none. */
export const brandMemberProductSaveDraft = admin.post<unknown, [drafts: BrandProductDraft[]]>(
  '/api/admin/brandMemberProduct/saveDraft',
  { success: [200, 0], isNoError: true },
)
export const brandMemberProductUpdate = admin.post('/api/admin/brandMemberProduct/update')
export const updateImg = admin.post('/api/admin/brandMemberProduct/updateImg')
export const deleteBrandMemberProduct = admin.post('/api/admin/brandMemberProduct/deleteBrandMemberProduct')
/** Takes drafts into stock. */
export const batchWarehousing = admin.post('/api/admin/brandMemberProduct/batchWarehousing')

export const generalCommentList = front.find<Rows<FollowUpRecord>>('/api/front/generalComment/list')
export const generalCommentAdd = front.post('/api/front/generalComment/add')
/** The accounts under a phone number, with their companies. */
export const getUserAndSupplierUserInfo = front.find<PhoneAccount[]>('/api/front/getUserAndSupplierUserInfo', {
  success: [200, 0],
})
