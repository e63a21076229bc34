// Front API and mall: what a user has collected or looked at, and changes to the user's own account.
import type { Footprint } from '#contract/records/goods'
import type { NoteOrProduct } from '#contract/records/note'
import type { ShowFlatProject } from '#contract/records/project'
import type { MallRows, Rows } from '#contract/records/rows'
import { service, type Id } from '@/core/operation'
import { authCookie } from './headers'
import { buyer, front } from './platform'

/** Products or notes that a user has collected. */
export const userProductAndNode = front.get<Rows<NoteOrProduct>>('/api/front/collect/userProductAndNode')
/** Collected show flats by their ids; `queryRoomProject` has the show flats themselves. */
export const roomCollectionPageList = service('homeUrl', ['buyer', 'login']).find<Rows<{ modeRoomId: number }>>(
  '/api/front/room/collection/pageList',
)
export const queryRoomProject = service('mode_room', 'login').find<ShowFlatProject[], [wanted: { idList: Id[] }]>(
  '/codesign/project/modeRoomProject/queryRoomProject',
)
/** Goods that the user has looked at in the mall; the records have ids of their own. */
export const footprint = buyer.get<MallRows<Footprint>>('/buyer/member/footprint')

export const editName = front.post('/api/front/datahome/user/editName', { headers: authCookie })
export const editPass = front.post('/api/front/datahome/user/editPass')
export const resetPass = front.post('/api/front/datahome/user/resetPass')
export const openCooperation = front.get<unknown, []>('/api/front/openCooperation', { changes: true })
export const closeCooperation = front.get<unknown, []>('/api/front/closeCooperation', { changes: true })
