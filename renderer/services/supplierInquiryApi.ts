import { service, type Id } from '@/core/operation'

const admin = service('article', 'admin')
const front = service('city_list', 'login')
const home = service('homeUrl', 'login')

export const inquiryList = admin.get('/api/admin/find/originLandStore/inquiryList')
/** Inquiries that the user's store has received. */
export const receivedList = admin.get('/api/admin/find/originLandStore/receivedList')
export const supplierSearch = admin.get('/api/admin/find/originLandStore/supplierSearch')
/** Sends an inquiry to the chosen suppliers. */
export const confirmInquiry = admin.post('/api/admin/find/originLandStore/confirmInquiry')
export const quotationList = admin.get('/api/admin/find/originLandStore/quotationList')
/** Hands a quotation to whoever asked for it. */
export const deliver = admin.post<unknown, [findQuotationId: Id]>(
  '/api/admin/find/originLandStore/deliver?findQuotationId={findQuotationId}',
)
/** Somebody of a supplier's customer service to chat with. */
export const randomCustomerService = admin.get('/api/admin/find/originLandStore/randomCustomerService')

export const storeOrderList = admin.get('/api/admin/store/order/list')
export const updatePlatformAddPrice = admin.post('/api/admin/store/product/updatePlatformAddPrice')

export const pageBrandMemberProduct = admin.post('/api/admin/brandMemberProduct/pageBrandMemberProduct')
export const brandMemberProductSaveDraft = admin.post('/api/admin/brandMemberProduct/saveDraft')
export const brandMemberProductUpdate = admin.post('/api/admin/brandMemberProduct/update')
export const updateImg = admin.post('/api/admin/brandMemberProduct/updateImg')
export const deleteBrandMemberProduct = admin.post('/api/admin/brandMemberProduct/deleteBrandMemberProduct')
/** Takes drafts into stock. */
export const batchWarehousing = admin.post('/api/admin/brandMemberProduct/batchWarehousing')

export const generalCommentList = front.post('/api/front/generalComment/list')
export const generalCommentAdd = front.post('/api/front/generalComment/add')
/** Everything known of a phone number. */
export const getUserAndSupplierUserInfo = home.post('/api/front/getUserAndSupplierUserInfo')
