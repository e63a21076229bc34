// Front API: people, brands, estates and articles of a shop.
import type { EstateRow } from '#contract/records/estate'
import type { Brand } from '#contract/records/organisation'
import type { Article } from '#contract/records/platform'
import type { Rows } from '#contract/records/rows'
import type { FoundUser, RelationType, ShopRelation } from '#contract/records/shop'
import type { Id } from '@/core/operation'
import { admin, front } from './platform'

/** Whom a shop presents: designers (`type` 1), construction teams (2) or brands (3). */
export const storeRelationList = front.get<Rows<ShopRelation>>('/api/front/store/user/relation/store/relation/list')
export const storeRelationSave = front.post<null, [relation: { orgId?: number; uid: number; type: RelationType }]>(
  '/api/front/store/user/relation/save',
)
export const storeRelationDelete = front.delete<null, [bindId: Id]>('/api/front/store/user/relation/delete/{bindId}')
export const adminUserList = admin.get<Rows<FoundUser>>('/api/admin/user/list')
export const mallBrandList = front.find<Rows<Brand>, [all: object]>('/api/front/supplier/brand/mallBrandList')

/** Estates of the shop itself. */
export const storeHouse = front.get<Rows<EstateRow>>('/api/front/houses/storeHouse')
/** Estates of the shop's business district. */
export const storeDistrictHouseList = front.get<Rows<EstateRow>>('/api/front/houses/storeDistrictHouseList')

export const storeArticle = front.get<Article | null, []>('/api/front/article/storeArticle')
export const storeMe = front.get<Article | null, []>('/api/front/article/storeMe')
