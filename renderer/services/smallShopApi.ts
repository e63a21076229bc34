// Front API: people, brands, estates and articles of a shop.
import { service, type Id } from '@/core/operation'

const front = service('city_list', 'login')
const admin = service('article', 'admin')

/** Whom a shop presents: designers (`type` 1), construction teams (2) or brands (3). */
export const storeRelationList = front.get('/api/front/store/user/relation/store/relation/list')
export const storeRelationSave = front.post('/api/front/store/user/relation/save')
export const storeRelationDelete = front.delete<unknown, [bindId: Id]>('/api/front/store/user/relation/delete/{bindId}')
export const adminUserList = admin.get('/api/admin/user/list')
export const mallBrandList = front.post('/api/front/supplier/brand/mallBrandList')

/** Estates of the shop itself. */
export const storeHouse = front.get('/api/front/houses/storeHouse')
/** Estates of the shop's business district. */
export const storeDistrictHouseList = front.get('/api/front/houses/storeDistrictHouseList')

export const storeArticle = front.get<{ content: string }, []>('/api/front/article/storeArticle')
export const storeMe = front.get<{ content: string }, []>('/api/front/article/storeMe')
