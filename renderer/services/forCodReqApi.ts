// Front API, mostly without a sign-in: estates with buildings, rooms and merchants; companies, agreements.
import type { KnownUser } from '#contract/records/account'
import type { Estate, EstateBuilding, EstateMerchant, EstateRoom, HouseType, RoomPlan } from '#contract/records/estate'
import type { ServiceOffer } from '#contract/records/home'
import type { Company } from '#contract/records/organisation'
import type { Article } from '#contract/records/platform'
import type { Rows } from '#contract/records/rows'
import type { Id } from '@/core/operation'
import { messagingCookie } from './headers'
import { front, openFront } from './platform'

/** What property companies work on is theirs by the login token and by the messaging cookie. */
const asBoth = { headers: messagingCookie }

/** Lets merchants serve an estate. */
export const addHousesProcure = front.post('/api/front/forCodReq/addHousesProcure', asBoth)
export const findHousesProcureList = front.find<Rows<EstateMerchant>, [filter: object, paging: object]>(
  '/api/front/forCodReq/findHousesProcureList',
  asBoth,
)
/** Sends the customers of an estate to a merchant. */
export const openDispatchStatus = front.post('/api/front/forCodReq/openDispatchStatus', asBoth)
export const closeDispatchStatus = front.post('/api/front/forCodReq/closeDispatchStatus', asBoth)
/** Deletes a room. */
export const forCodReqDelete = front.get('/api/front/forCodReq/delete', { changes: true, ...asBoth })

/** Companies of one kind, such as developers. */
export const forCodReqList = openFront.get<Rows<Company>, [query: { identityType: string }]>(
  '/api/front/forCodReq/list/{identityType}',
)
export const queryHouse = openFront.get<Rows<Estate>>('/api/front/forCodReq/queryHouse')
export const queryHouseDetail = openFront.get<Estate>('/api/front/forCodReq/queryHouseDetail')
export const queryHouseBuilding = openFront.get<EstateBuilding[]>('/api/front/forCodReq/queryHouseBuilding')
export const getHouseTypeList = openFront.get<HouseType[]>('/api/front/forCodReq/getHouseTypeList')

/** Makes a building with its rooms. */
export const creatHouseNumber = front.post<unknown, [plan: RoomPlan]>('/api/front/forCodReq/creatHouseNumber', asBoth)
/** Deletes a building with its rooms. */
export const clearHouseNumber = front.post('/api/front/forCodReq/clearHouseNumber', asBoth)
/** Rooms with their customers. */
export const findRoomList = front.find<Rows<EstateRoom>, [filter: object, paging: object]>(
  '/api/front/forCodReq/findRoomList',
  asBoth,
)
export const editRoom = front.post<unknown, [room: EstateRoom]>('/api/front/forCodReq/editRoom', asBoth)

/** Name and phone number of a user. */
export const forCodReqByLxuUid = openFront.get<KnownUser, [lxuUid: Id]>('/api/front/forCodReq/lxuUid/{lxuUid}')
/** An article: release notes, agreements. */
export const forCodReqInfo = openFront.get<Article>('/api/front/forCodReq/info')
export const serviceInfo = openFront.get<ServiceOffer>('/api/front/forCodReq/serviceInfo')
