// The mall as its managers use it: the audit of goods, their files, brands and classes.
import type { StoreBrand } from '#contract/records/organisation'
import type { GoodsBrandRelation, ManagedGoods, MaterialGoodsRecord } from '#contract/records/goods'
import { service, type Id } from '@/core/operation'
import type { TokenPair } from '#contract/records/account'
import type { GoodsFile, GoodsFileRecord } from '#contract/records/goodsFile'
import type { MallRows } from '#contract/records/rows'
import { authCookie } from './headers'

const manager = service('buyer_goods_audit', 'manager')

/** Signs in to the mall's manager service. */
export const managerLogin = service('buyer_goods_audit').find<TokenPair, [signal?: AbortSignal]>(
  '/manager/lxu/managerLogin',
  {
    headers: authCookie,
  },
)

export const goodsAuthList = manager.get<MallRows<ManagedGoods>>('/manager/goods/goods/auth/list')
export const getGoods = manager.get<MaterialGoodsRecord, [goodsId: Id]>('/manager/goods/goods/get/{goodsId}')
/** Passes or refuses goods; several ids are joined by commas. */
export const authGoods = manager.put<unknown, [goodsIds: Id, decision: object]>('/manager/goods/goods/{goodsId}/auth', {
  record: 'query',
})
export const updateGoods = manager.put<unknown, [goodsId: Id, goods: object]>(
  '/manager/goods/goods/updateGoods/{goodsId}',
)
export const updateCategoryPath = manager.put<unknown, [goodsIds: Id, query: { categoryPath: string }]>(
  '/manager/goods/goods/{goodsId}/updateCategoryPath',
  { record: 'query' },
)

export const managerBrandGetByPage = manager.get<MallRows<StoreBrand>, []>('/manager/goods/brand/getByPage', {
  fixed: { pageNumber: 1, pageSize: 999, sort: 'create_time', order: 'desc' },
})
const done = { success: [200, 0] }
/** Some services name a brand's fields as those of a relation. */
export const brandSearch = manager.find<Partial<StoreBrand & Pick<GoodsBrandRelation, 'brandId' | 'brandName'>>[]>(
  '/manager/goods/goods/brand/search',
  done,
)
export const brandRelationList = manager.find<MallRows<GoodsBrandRelation>>(
  '/manager/goods/goods/brand/relation/list',
  done,
)
export const addBrandRelation = manager.post('/manager/goods/goods/brand/relation', done)
export const brandRelationUpdate = manager.post('/manager/goods/goods/brand/relation/update', done)
export const brandRelationDelete = manager.post('/manager/goods/goods/brand/relation/delete', done)
/** All classes of the companion client. */
export const mqClassificationPage = manager.get<MallRows<{ id: number; name: string }>>(
  '/manager/goods/mqClassification/mqClassificationPage',
  {
    defaults: { pageNumber: 1, pageSize: 99999 },
  },
)

export const goodsFileList = manager.find<GoodsFile[], [goodId: Id]>('/manager/goods/file/list', {
  takes: (goodId) => ({ body: { goodId } }),
})
export const saveGoodsFiles = manager.post<unknown, [files: object[]]>('/manager/goods/file/saveGoodsFiles')
/** Records that a file of a goods item is being downloaded. */
export const addGoodsFile = manager.post<GoodsFileRecord>('/manager/goods/file')
export const deleteGoodsFile = manager.delete<unknown, [ids: Id[]]>('/manager/goods/file', { record: 'body' })
/** Download records. */
export const goodsFilePage = manager.get<MallRows<GoodsFileRecord>>('/manager/goods/file/page')
/** Reports a finished download. What isn't heard is reported once more later. */
export const updateGoodsFile = manager.put<unknown, [record: Partial<GoodsFileRecord>]>('/manager/goods/file', {
  isNoError: true,
})
