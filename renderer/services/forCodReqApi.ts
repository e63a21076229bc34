// Front API, mostly without a sign-in: estates with buildings, rooms and merchants; companies, agreements.
import type { KnownUser } from '#contract/records/account'
import type { Estate, EstateBuilding, EstateMerchant, EstateRoom, HouseType, RoomPlan } from '#contract/records/estate'
import type { ServiceOffer } from '#contract/records/home'
import type { Company } from '#contract/records/organisation'
import type { Article } from '#contract/records/platform'
import type { Rows } from '#contract/records/rows'
import type { Id } from '@/core/operation'
import { front, openFront } from './platform'

/** Lets merchants serve an estate. */
export const addHousesProcure = front.post('/api/front/forCodReq/addHousesProcure')
export const findHousesProcureList = front.find<Rows<EstateMerchant>, [filter: object, paging: object]>(
  '/api/front/forCodReq/findHousesProcureList',
)
/** Sends the customers of an estate to a merchant. */
export const openDispatchStatus = front.post('/api/front/forCodReq/openDispatchStatus')
export const closeDispatchStatus = front.post('/api/front/forCodReq/closeDispatchStatus')
/** Deletes a room. */
export const forCodReqDelete = front.get('/api/front/forCodReq/delete', { changes: true })

/** Companies of one kind, such as developers. */
export const forCodReqList = openFront.get<Rows<Company>, [query: { identityType: string }]>(
  '/api/front/forCodReq/list/{identityType}',
)
export const queryHouse = openFront.get<Rows<Estate>>('/api/front/forCodReq/queryHouse')
export const queryHouseDetail = openFront.get<Estate>('/api/front/forCodReq/queryHouseDetail')
export const queryHouseBuilding = openFront.get<EstateBuilding[]>('/api/front/forCodReq/queryHouseBuilding')
export const getHouseTypeList = openFront.get<HouseType[]>('/api/front/forCodReq/getHouseTypeList')

/** Makes a building with its rooms. */
export const creatHouseNumber = front.post<unknown, [plan: RoomPlan]>('/api/front/forCodReq/creatHouseNumber')
/** Deletes a building with its rooms. */
export const clearHouseNumber = front.post('/api/front/forCodReq/clearHouseNumber')
/** Rooms with their customers. */
export const findRoomList = front.find<Rows<EstateRoom>, [filter: object, paging: object]>(
  '/api/front/forCodReq/findRoomList',
)
export const editRoom = front.post<unknown, [room: EstateRoom]>('/api/front/forCodReq/editRoom')

/** Name and phone number of a user. */
export const forCodReqByLxuUid = openFront.get<KnownUser, [lxuUid: Id]>('/api/front/forCodReq/lxuUid/{lxuUid}')
/** An article: release notes, agreements. */
export const forCodReqInfo = openFront.get<Article>('/api/front/forCodReq/info')
export const serviceInfo = openFront.get<ServiceOffer>('/api/front/forCodReq/serviceInfo')
