// Front API: estates with companies and operators, notes, services. Admin service: an organisation's tags.
import type {
  CustomerService,
  Estate,
  EstateDetail,
  EstateForm,
  ManagedEstate,
  OperationProfile,
  PublishingCompany,
} from '#contract/records/estate'
import type { DictItem } from '#contract/records/dictionary'
import type { ManagedService } from '#contract/records/home'
import type { Rows } from '#contract/records/rows'
import type { Brand } from '#contract/records/organisation'
import type { Note, OperationAccount } from '#contract/records/note'
import type { CategoryTagGroup, SystemTag } from '#contract/records/category'
import { service, type Id } from '@/core/operation'
import { storage } from '@/core/storage'
import { roleHeader } from './headers'
import { admin, front, openFront } from './platform'

const rooms = service('houses_is', 'login')

export const saveHouse = front.post<unknown, [estate: EstateForm]>('/api/front/houses/saveHouse')
export const editHouse = front.post<unknown, [estate: EstateForm]>('/api/front/houses/editHouse')
/** Companies of one kind, such as developers. */
export const housesList = front.get<unknown, [query: { identityType: string }]>('/api/front/houses/list/{identityType}')
export const houseList = front.get<Rows<ManagedEstate>>('/api/front/houses/houseList')
export const housePage = front.get('/api/front/houses/housePage')
export const housesQueryHouseDetail = front.get<EstateDetail>('/api/front/houses/queryHouseDetail')
export const getHouseListByUid = front.get<Pick<Estate, 'id' | 'name' | 'cityCode'>[]>(
  '/api/front/houses/getHouseListByUid',
)
export const editCustomerService = front.post('/api/front/houses/editCustomerService')

export const houseCompanyList = front.get<Rows<PublishingCompany>>('/api/front/houseCompany/list')
/** Switches a company's rights on an estate. */
export const houseCompanyAudit = front.get('/api/front/houseCompany/audit', { changes: true })

export const selectOperation = front.get<Rows<OperationProfile>>('/api/front/selectOperation')
export const editOperation = front.post<unknown, [account: OperationProfile]>('/api/front/editOperation')
export const operationPage = front.get<Rows<OperationAccount>>('/api/front/operationPage')
export const findClientAndStoreManager = front.get<Rows<CustomerService>>(
  '/api/front/district/findClientAndStoreManager/',
)
export const getPromoter = front.get('/api/front/district/getPromoter')

export const tagList = front.get<Rows<Pick<CategoryTagGroup, 'name' | 'subTagList'>>>('/api/front/node/tagList')
export const queryNodeByBrandName = front.get<Note | null>('/api/front/node/queryNodeByBrandName')
/** Publishes a note from its form; `nodeRelease` one that is already saved. */
export const releaseNode = front.post('/api/front/node/releaseNode')
export const draftNode = front.post('/api/front/node/draftNode')
export const nodeRelease = front.put<unknown, [id: Id]>('/api/front/node/release?id={id}')
export const cancelRelease = front.put<unknown, [id: Id]>('/api/front/node/cancelRelease?id={id}')
export const nodeDelete = front.get('/api/front/node/delete', { changes: true })

/** Brands that a note can mention, from suppliers that may not have named theirs yet. */
export const newRelevaceSupplier = front.get<Rows<Partial<Brand>>>('/api/front/seller/newRelevaceSupplier')
export const getSupplierBrandByOrgId = front.get<Rows<Brand>>('/api/front/seller/getSupplierBrandByOrgId')
export const modeRoomFindRoomList = rooms.find('/codesign/project/modeRoomProject/findRoomList')

export const serviceManagerInfo = front.get<ManagedService, [query: { id: Id }]>('/api/front/service/manager/info')
export const serviceManagerSave = front.post('/api/front/service/manager/save')
export const serviceManagerUpdate = front.post('/api/front/service/manager/update')
export const serviceManagerUpdateStatus = front.post('/api/front/service/manager/updateStatus')
export const serviceManagerDelete = front.get('/api/front/service/manager/delete', { changes: true })

export const adminGetEnableDictItems = admin.get<DictItem[], []>('/api/admin/dict/getEnableDictItems/ServiceType')
export const adminGetDictItems = admin.get<DictItem[], []>('/api/admin/dict/getDictItems/ServiceType')

export const systemTagList = admin.get<Rows<SystemTag>>('/api/admin/system/tag/list')
/** `action` is "save", or "update" with its query. */
export const systemTagSubmit = admin.post<unknown, [tag: object, action: string]>('/api/admin/system/tag/{+action}')
export const systemTagDelete = admin.delete<unknown, [id: Id]>('/api/admin/system/tag/delete?id={id}')
/** Brands that a tag can be bound to. */
export const brandList = admin.get<Brand[]>('/api/admin/supplier/brand/brandList', {
  defaults: { page: 1, limit: 800, status: 4 },
})

/** Pictures and videos, `fileName` as they are kept; of a video, `fieldName` is the cover. */
export const uploadImage = openFront.upload<{ url: string; fileName?: string; fieldName?: string }>(
  '/api/front/upload/image?model=user&pid=7',
  {
    headers: () => ({
      'Authori-zation': storage.record('user')?.token ?? null,
      userId: storage.text('lxuUid') || null,
    }),
  },
)

/** Pictures of the platform itself, such as logos. */
export const uploadContentImage = admin.upload<{ url: string }>('/api/admin/upload/image?model=content&pid=0', {
  headers: () => ({ userId: storage.text('lxuUid') || null, ...roleHeader() }),
})

export { serviceManagerList } from './dataHomeApi'
export { frontCategory } from './projectApi'
