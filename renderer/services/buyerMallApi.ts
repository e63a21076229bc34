// The mall for buyers: goods, categories, collection, search by picture. Co-design service: projects for goods.
import type { MallRows, Rows } from '#contract/records/rows'
import type { Product } from '#contract/records/product'
import type { Note } from '#contract/records/note'
import type { GoodsCategoryNode } from '#contract/records/category'
import type { CollectedGoods, GoodsCard, GoodsSkuReply, PurchasedGoods, PictureMatch } from '#contract/records/goods'
import { service, type Id } from '@/core/operation'
import { storage } from '@/core/storage'
import type { FrontRoleInfo, TokenPair } from '#contract/records/account'
import type { Brand, District, FoundBrand, OrgBrand } from '#contract/records/organisation'
import type { CurrentProject, ProjectEntry, Project } from '#contract/records/project'
import { authCookie } from './headers'
import { buyer, design, front } from './platform'

const openBuyer = service('buyer')
const pictures = service('buyer_update')

/** Searches the mall: for everybody, or as the signed-in buyer. */
export const esGoodsSearch = openBuyer.get<MallRows<GoodsCard>, [query: object, asBuyer?: boolean]>(
  '/buyer/goods/goods/es',
  {
    takes: (query, asBuyer) => ({ query, token: asBuyer ? 'buyer' : undefined }),
  },
)
export const esRelatedGoods = buyer.get<{ brands: FoundBrand[] }>('/buyer/goods/goods/es/related')
/** Goods behind a model of the companion client. */
export const findGoodsByDmInfo = openBuyer.get<GoodsCard | null>('/buyer/goods/goods/findGoodsByDmInfo')
export const goodsSku = buyer.get<GoodsSkuReply, [query: { goodsId: Id; skuId: Id }]>(
  '/buyer/goods/goods/sku/{goodsId}/{skuId}',
)
/** Variants (SKU) of a goods item. */
export const getGoodsList = buyer.get<GoodsCard[], [goodsId: Id, query?: object]>(
  '/buyer/goods/goods/getGoodsList/{goodsId}',
)

export const hotWords = buyer.get<string[] | string>('/buyer/goods/goods/hot-words')
/** Categories below one, 0 for the top. */
export const getCategory = openBuyer.get<GoodsCategoryNode[], [id: Id]>('/buyer/goods/category/get/{id}')
export const goodsCategories = buyer.get<string[]>('/buyer/goods/goods/categories')
export const categoriesByDistrictId = buyer.get<string[]>('/buyer/goods/goods/categoriesByDistrictId')
export const categoriesByOrgId = buyer.get<string[]>('/buyer/goods/goods/categoriesByOrgId')
/** Brands of the user's organisation. */
export const orgUserBrand = buyer.get<OrgBrand[], []>('/buyer/lxu/es/orgUserBrand', {
  takes: () => ({
    query: {
      pageNumber: 1,
      pageSize: 9999,
      sort: 'releaseTime',
      order: 'desc',
      isOrg: true,
      orgId: storage.record('role')?.orgId,
    },
  }),
})

/** The type is "GOODS". */
export const collectionAdd = buyer.post<unknown, [type: Id, id: Id]>('/buyer/member/collection/add/{type}/{id}', {
  isNoError: true,
})
export const collectionDelete = buyer.delete<unknown, [type: Id, id: Id]>(
  '/buyer/member/collection/delete/{type}/{id}',
  { isNoError: true },
)
export const isCollection = buyer.get<boolean, [type: Id, id: Id]>(
  '/buyer/member/collection/isCollection/{type}/{id}',
  { isNoError: true },
)
export const goodsCollectionList = service('buyer', ['buyer', 'login']).get<MallRows<CollectedGoods>>(
  '/buyer/member/collection/GOODS',
  { isNoError: true },
)
/** `collectionDelete` for goods alone. */
export const deleteGoodsCollection = buyer.delete<unknown, [skuId: Id]>(
  '/buyer/member/collection/delete/GOODS/{skuId}',
  { isNoError: true },
)

/** Signs the user in as a buyer. */
export const checkMemberAndAutoLogin = openBuyer.find<TokenPair, [signal?: AbortSignal]>(
  '/buyer/lxu/checkMemberAndAutoLogin',
  {
    isNoError: true,
    headers: authCookie,
  },
)
/** Renews the buyer's pair of tokens. Where that is refused, a new sign-in to the mall mends it, and nobody needs to know. */
export const memberRefresh = openBuyer.get<TokenPair, [refreshToken: Id, signal?: AbortSignal]>(
  '/buyer/passport/member/refresh/{refreshToken}',
  { isNoError: true, showAllResponse: true },
)

/** What an organisation has bought. */
export const assetListByPage = buyer.find<MallRows<PurchasedGoods>>('/buyer/asset/listByPage')
/** Whether the user has bought this variant. */
export const queryIsAssetByGoodsSkuId = buyer.get<object | null>('/buyer/asset/queryIsAssetByGoodsSkuId')
/** Orders the paid scene materials of a project. */
export const buyMaterialPreOrder = buyer.post<string>('/buyer/liveScene/api/buyMaterialPreOrder', { isNoError: true })

/** Uploads a picture to search by; `searchByPath` finds goods that look like it. */
export const uploadTempFile = pictures.upload('/picsearch/uploadTempFile')
export const searchByPath = pictures.find<
  { results: PictureMatch[] },
  [query: { filePath: string; pageSize: number; index: number; isMat: boolean }]
>('/picsearch/searchByPath?filePath={filePath}&pageSize={pageSize}&index={index}&isMat={isMat}')

/** The user's projects in work; `projectApi` has those of any status under the same name. */
export const getOwnProjects = design.get<Project[]>('/codesign/project/getOwnProjects/1', {
  fixed: { version: 1.1 },
})
/** Projects in work that the user has joined; `projectApi` again has any status. */
export const getAttendProjects = design.get<Project[]>('/codesign/project/getAttendProjects/1', {
  fixed: { version: 1.1 },
})
/** Its codes are for the caller to tell. */
export const addDesignMaterial = design.post('/codesign/project/addDesignMaterial', {
  isNoError: true,
  showAllResponse: true,
})
/** The project that the user last chose. */
export const getUidSelectProject = design.get<CurrentProject | null, []>('/codesign/project/getUidSelectProject')
export const saveSelectProject = design.put<unknown, [project: { projectId: Id; type: number }]>(
  '/codesign/project/saveSelectProject?projectId={projectId}&type={type}',
)
export const getUserProjectGroup = design.find<ProjectEntry[], []>('/codesign/project/getUserProjectGroup')
/** Adds a goods item to a project's reference schemes. */
export const addProjectPlan = design.post('/codesign/project/addProjectPlan')

export const getBrandListByOrgId = design.get<Brand[], []>('/codesign/user/getBrandListByOrgId')
export const getBrandListByUserId = design.get<Brand[], []>('/codesign/user/getBrandListByUserId')
export const getOrgType = design.get<unknown, []>('/codesign/user/getOrgType')
/** Districts of all types, unless one is given. That of `modeRoomApi` leaves the type out then. */
export const getDistrictList = design.get<District[]>('/codesign/user/getDistrictList', {
  defaults: { districtType: '' },
})

export const findFrontRoleInfo = front.get<FrontRoleInfo>('/api/front/datahome/findFrontRoleInfo')
/** Notes for the home screen. */
export const listAnonymous = front.get<Rows<Note>>('/api/front/node/listAnonymous', { defaults: { campaign: false } })
export const frontProducts = front.get<Rows<Product>>('/api/front/products')
export const findUserCustomerByBrandId = front.get('/api/front/supplier/brand/findUserCustomerByBrandId')
/** The account that hears what is wrong with models. */
export const userModel = service('IM').get<{ lxuUid: number }, []>('/user/model')
