// The mall as sellers use it: publishing goods. Admin service: brands, and who may use them.
import type { MallRows, Rows } from '#contract/records/rows'
import type { BrandAuthorization, Member, Party } from '#contract/records/authorization'
import type { MallSkuEntry, Product } from '#contract/records/product'
import type { Brand, District, StoreBrand } from '#contract/records/organisation'
import type { CategoryTags, ProductCategory } from '#contract/records/category'
import type { ManagedGoods } from '#contract/records/goods'
import { service, type Id } from '@/core/operation'
import { storage } from '@/core/storage'
import { admin, front } from './platform'

const store = service('buyer_goods', 'seller')

export const storeGoodsList = store.get<MallRows<ManagedGoods>>('/store/goods/goods/list')
export const storeGoodsCreate = store.post('/store/goods/goods/create', { isNoError: true })
export const storeGoodsUpdate = store.put<unknown, [id: Id, goods: object]>('/store/goods/goods/update/{id}', {
  isNoError: true,
})
/** Changes category and brand of several goods at once. */
export const storeUpdateGoods = store.post('/store/goods/goods/updateGoods', { isNoError: true })
/** Follows each save of a goods item. */
export const updateGoodsSaleId = store.get<unknown, [id: Id]>('/store/goods/goods/updateGoodsSaleId/{id}', {
  changes: true,
})
/** Puts goods on or off sale, depending on the path. */
export const storeGoodsPut = store.put<unknown, [path: string, query: object]>('{+path}', { record: 'query' })
export const storeGoodsDelete = store.put('/store/goods/goods/delete', { record: 'query' })
export const deleteGoodsByIds = store.put('/store/goods/goods/deleteGoodsByIds', { record: 'query' })
/** Takes goods back from the audit. */
export const storeGoodsRevoke = store.put('/store/goods/goods/revoke', { record: 'query' })
export const revokeGoodsList = store.put('/store/goods/goods/revokeGoodsList', { record: 'query' })
export const underGoodsSkuId = store.put('/store/goods/goods/underGoodsSkuId', { record: 'query' })
/** Takes goods off sale in every library. */
export const underOriginalGoodsId = store.put('/store/goods/goods/underOriginalGoodsId', { record: 'query' })

export const findTagsByCate = store.get<CategoryTags>('/store/goods/category/findTagsByCate')
export const findAllTagsByCate = store.get<CategoryTags>('/store/goods/category/findAllTagsByCate')

export const storeBrandGetByPage = store.get<MallRows<StoreBrand>>('/store/goods/brand/getByPage')
/** Whether a brand of that name exists. */
export const storeBrandCheck = store.get<StoreBrand | null, [brandName: Id]>('/store/goods/brand/check/{brandName}')
export const bindCategroy = store.post('/store/goods/brand/bindCategroy')

export const commonUploadFile = service('upload_url', 'seller').upload('/common/common/upload/file')
export const goodsCategoryTagList = service('brand_url').get('/manager/goods/categoryTag/goods/tagList', {
  defaults: { page: 1, limit: 10, level: 0, keyword: '' },
})

/** Carries a token that the sign-in issued for this alone. */
export const addBrand = service('article').post('/api/admin/supplier/brand/addBrand', {
  headers: () => ({ 'Authori-zation': storage.record('user')?.adminBrandToken ?? null }),
})
export const supplierBrandList = admin.get<Rows<Brand>>('/api/admin/supplier/brand/list')
export const categoryListTree = admin.get<ProductCategory[]>('/api/admin/category/list/tree')
export const findBrandAuthorizations = admin.get<Rows<BrandAuthorization>>(
  '/api/admin/supplier/brand/findBrandAuthorizations',
)
export const setBrandAuthorizationsStatus = admin.post('/api/admin/supplier/brand/setBrandAuthorizationsStatus')
/** Whether a brand may be authorised; the code tells why not. */
export const supplierBrandCheck = admin.get('/api/admin/supplier/brand/check', { showAllResponse: true })

export const queryOrgAndDistrict = admin.get<Party[], []>('/api/admin/company/queryOrgAndDistrict')
/** Whether a phone number is taken; the message tells. */
export const checkPhone = admin.get('/api/admin/user/checkPhone', { showAllResponse: true })
export const listBySupplierAdmin = admin.get<Rows<Member>>('/api/admin/user/listBySupplierAdmin', {
  defaults: { dateLimit: '', page: 1, limit: 9999, identityType: 'INDIVIDUAL_MEMBER' },
})
/** Pays for brand authorisations of members. Whoever pays looks whether a payment without an answer was made. */
export const brandPayment = front.post('/api/front/supplier/brand/payment', { isNoError: true })

export const queryDistrictById = front.get<District>('/api/front/district/queryDistrictById')
export const getAllList = front.get<Rows<Product>>('/api/front/getAllList')
export const getAllSkuList = front.get<Rows<MallSkuEntry>>('/api/front/getAllSkuList')
