// Front API: the home screen and its channels, notes as readers see them, products, the audit of estates.
import type { Rows } from '#contract/records/rows'
import type { CommunityUser, Note, NoteOrProduct } from '#contract/records/note'
import type { ProductDetail } from '#contract/records/product'
import type { Brand } from '#contract/records/organisation'
import type { ArticleGroup, Banner, Channel, ChannelGroup, FollowedUser, ManagedService } from '#contract/records/home'
import type { EstateRow, ManagedEstate } from '#contract/records/estate'
import type { Id } from '@/core/operation'
import type { UserProfile } from '#contract/records/account'
import { design, front, openFront } from './platform'

export const dataHomeUser = front.get<UserProfile, []>('/api/front/datahome/user')
export const dataHomeBanner = front.get<Banner[], []>('/api/front/datahome/banner', {
  defaults: { scene: 'HOME_PAGE' },
})

export const queryHouseList = front.get<Rows<EstateRow>>('/api/front/datahome/queryHouseList')
export const recommendBrandList = front.get<Rows<Required<Brand>>>('/api/front/datahome/recommendBrandList')
/** Articles of a category. */
export const helpFindByCid = front.get<ArticleGroup[]>('/api/front/forCodReq/helpFindByCid')
export const serviceManagerList = front.get<Rows<ManagedService>>('/api/front/service/manager/list')

export const productDetail = front.get<ProductDetail, [id: Id]>('/api/front/product/detail/{id}')
export const productAdd = front.post('/api/front/collect/productAdd')
/** Takes a product or a note out of the collection. */
export const collectCancel = front.post<unknown, [id: Id]>('/api/front/collect/cancel/{id}')

export const nodeList = front.get<Rows<Note>>('/api/front/node/list')
/** Who wrote a note, and whether the user follows them. */
export const nodeUser = front.get<CommunityUser>('/api/front/node/user')
export const queryNodeById = front.get<Note>('/api/front/node/queryNodeById')
/** Likes or collects a note: `type` tells which. */
export const nodeAdd = front.post('/api/front/collect/nodeAdd')
export const cancelLike = front.post<unknown, [id: Id]>('/api/front/collect/cancelLike/{id}')

/** What a channel of the home screen shows: notes and products. */
export const nodeAndProductList = openFront.get<Rows<NoteOrProduct>>('/api/front/node/nodeAndProductList')
export const myChannel = front.get<Channel[], []>('/api/front/myChannel')
/** Channels that can be added. */
export const userChannelSelect = openFront.get<Rows<ChannelGroup>, []>('/api/front/userChannelSelect')
export const addChannel = front.post('/api/front/channel/addChannel')
export const removeChannel = front.post('/api/front/channel/removeChannel')

export const findMySubscribe = front.get<Rows<FollowedUser>, []>('/api/front/subscribe/findMySubscribe')
export const mySubscribeNodeList = front.get<Rows<Note>>('/api/front/node/mySubscribeNodeList')
export const subscribe = front.get<unknown, [uid: Id]>('/api/front/subscribe/{uid}', { changes: true })
export const unSubscribe = front.get<unknown, [uid: Id]>('/api/front/subscribe/unSubscribe/{uid}', { changes: true })

export const auditHouseList = front.get<Rows<ManagedEstate>>('/api/front/houses/auditHouseList')
export const passHouse = front.get('/api/front/houses/passHouse', { changes: true })
export const rejectHouse = front.post('/api/front/houses/rejectHouse')
export const countProjectAndRoom = design.get<number, []>('/codesign/project/countProjectAndRoom')

export { esGoodsSearch } from './buyerMallApi'
