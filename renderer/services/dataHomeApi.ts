import { service, type Id } from '@/core/operation'
import type { UserProfile } from '#contract/records/account'

const front = service('city_list', 'login')
const openFront = service('city_list')
const design = service('baseUrl')

export const dataHomeUser = front.get<UserProfile, []>('/api/front/datahome/user')
export const dataHomeBanner = front.get<unknown, []>('/api/front/datahome/banner', { defaults: { scene: 'HOME_PAGE' } })

export const queryHouseList = front.get('/api/front/datahome/queryHouseList')
export const recommendBrandList = front.get('/api/front/datahome/recommendBrandList')
/** Articles of a category. */
export const helpFindByCid = front.get('/api/front/forCodReq/helpFindByCid')
export const serviceManagerList = front.get('/api/front/service/manager/list')

export const productDetail = front.get<unknown, [id: Id]>('/api/front/product/detail/{id}')
export const productAdd = front.post('/api/front/collect/productAdd')
/** Takes a product or a note out of the collection. */
export const collectCancel = front.post<unknown, [id: Id]>('/api/front/collect/cancel/{id}')

export const nodeList = front.get('/api/front/node/list')
/** Who wrote a note, and whether the user follows them. */
export const nodeUser = front.get('/api/front/node/user')
export const queryNodeById = front.get('/api/front/node/queryNodeById')
/** Likes or collects a note: `type` tells which. */
export const nodeAdd = front.post('/api/front/collect/nodeAdd')
export const cancelLike = front.post<unknown, [id: Id]>('/api/front/collect/cancelLike/{id}')

/** What a channel of the home screen shows: notes and products. */
export const nodeAndProductList = openFront.get('/api/front/node/nodeAndProductList')
export const myChannel = front.get<unknown, []>('/api/front/myChannel')
/** Channels that can be added. */
export const userChannelSelect = openFront.get<unknown, []>('/api/front/userChannelSelect')
export const addChannel = front.post('/api/front/channel/addChannel')
export const removeChannel = front.post('/api/front/channel/removeChannel')

export const findMySubscribe = front.get<unknown, []>('/api/front/subscribe/findMySubscribe')
export const mySubscribeNodeList = front.get('/api/front/node/mySubscribeNodeList')
export const subscribe = front.get<unknown, [uid: Id]>('/api/front/subscribe/{uid}')
export const unSubscribe = front.get<unknown, [uid: Id]>('/api/front/subscribe/unSubscribe/{uid}')

export const auditHouseList = front.get('/api/front/houses/auditHouseList')
export const passHouse = front.get('/api/front/houses/passHouse')
export const rejectHouse = front.post('/api/front/houses/rejectHouse')
export const countProjectAndRoom = design.get<number, []>('/codesign/project/countProjectAndRoom')

export { esGoodsSearch } from './buyerMallApi'
export { queryHouseDetail } from './forCodReqApi'
export { getOwnProjectsPage } from './projectApi'
