// Co-design service: projects. Front API: their materials, cart, order links and addresses. Launch service: opening.
import type { ShareRecord } from '#contract/records/share'
import type { CategoryTagGroup, ProductCategory } from '#contract/records/category'
import type { DeliveryAddress, ProjectMaterial } from '#contract/records/demand'
import type { PakUpdate } from '#contract/downloads'
import type { Region } from '#contract/records/platform'
import type { KnownUser } from '#contract/records/account'
import type { OverseenProject, Project, ShowFlatProject } from '#contract/records/project'
import type { QuotedGoods } from '#contract/records/quote'
import type { Rows } from '#contract/records/rows'
import { service, type Id } from '@/core/operation'
import { design, front, openFront } from './platform'

const signedDesign = service('baseUrl', 'login')
const rooms = service('mode_room', 'login')
const launch = service('launch_url')

/** The user's projects of one status; `buyerMallApi` has those in work under the same name. */
export const getOwnProjects = design.get<Project[], [query: { status: Id }]>(
  '/codesign/project/getOwnProjects/{status}',
  {
    fixed: { version: 1.1 },
  },
)
export const getOwnProjectsPage = design.get<Rows<Project>>('/codesign/project/getOwnProjectsPage', {
  fixed: { version: 1.1 },
})
/** The search text travels alone, without a record around it. */
export const searchByCode = design.find<Project[], [query: { status: Id; code: string }]>(
  '/codesign/project/searchByCode/{status}',
  {
    headers: () => ({ 'Content-Type': 'application/json' }),
    takes: ({ status, code }) => ({ values: { status }, body: JSON.stringify(code) }),
  },
)
export const searchByCodeNew = design.find<Project[], [query: { status: Id; code: string }]>(
  '/codesign/project/searchByCodeNew/{status}',
  { takes: ({ status, code }) => ({ values: { status }, body: { keywords: code, version: 1.1 } }) },
)
export const getAttendProjects = design.get<Project[], [query: { status: Id }]>(
  '/codesign/project/getAttendProjects/{status}',
)
export const getAttendProjectPage = design.get<Rows<Project>>('/codesign/project/getAttendProjectPage')
export const projectsPage = signedDesign.find<Rows<OverseenProject>, [filter: object, paging: object]>(
  '/codesign/project/projectsPage',
)
export const getAttendProjectPageByOrgId = signedDesign.find<Rows<OverseenProject>, [filter: object, paging: object]>(
  '/codesign/project/getAttendProjectPageByOrgId',
)
export const ownProjects = signedDesign.find<Rows<OverseenProject>, [filter: object, paging: object]>(
  '/codesign/project/modeRoomProject/ownProjects',
)
export const attendProjects = signedDesign.find<Rows<OverseenProject>, [filter: object, paging: object]>(
  '/codesign/project/modeRoomProject/attendProjects',
)
export const modeRoomGetAttendProjects = signedDesign.get<ShowFlatProject[], [query: { status: Id }]>(
  '/codesign/project/modeRoomProject/getAttendProjects/{status}',
)

export const projectDetail = design.get<Project, [projectId: Id]>('/codesign/project/projectDetail/{projectId}')
/** That of `procureApi` names the version of its record, too. */
export const publishProject = design.post<Project>('/codesign/project/publishProject')
export const saveDraft = design.post<Project>('/codesign/project/saveDraft')
export const updateProjectSelf = design.post<Project>('/codesign/project/updateProjectSelf')
export const updateProjectAttachments = design.post('/codesign/project/updateProjectAttachments')
export const updateProjectAssists = design.post('/codesign/project/updateProjectAssists')
export const delProject = design.post<unknown, [project: { projectId: Id }]>('/codesign/project/del/{projectId}')
export const removeProject = design.post<unknown, [project: { projectId: Id }]>('/codesign/project/remove/{projectId}')
export const completeProject = design.post<unknown, [project: { projectId: Id }]>(
  '/codesign/project/complete/{projectId}',
)
export const duplicateAsDraft = design.post<unknown, [project: { projectId: Id; version?: Id }]>(
  '/codesign/project/duplicateAsDraft/{projectId}',
  { takes: ({ projectId, version }) => ({ values: { projectId }, query: { version } }) },
)
export const topProject = design.get<unknown, [projectId: Id]>('/codesign/project/topProject/{projectId}', {
  changes: true,
})
/** Moves a project within its list: larger numbers stand earlier. */
export const updateProjectSort = design.put('/codesign/project/updateProjectSort', { record: 'query' })

/** Publishes the page that shows a project to its client. */
export const saveCodProjectHome = design.post('/codesign/project/saveCodProjectHome')
export const cancelCodProjectHome = design.post('/codesign/project/cancelCodProjectHome')
/** That page, or nothing when the project has none. */
export const getProjectHome = design.get<Project['coDProjectHome'], [projectId: Id]>(
  '/codesign/project/c/getProjectHome/{projectId}',
)
/** Reports that a customer's project was opened. Where that isn't heard it stays new. */
export const readHomeFlagPc = design.get<unknown, [projectId: Id]>('/codesign/project/c/readHomeFlagPc/{projectId}', {
  isNoError: true,
})
export const getProjectHomeNew = design.get<unknown, [projectId: Id]>('/codesign/project/getProjectHomeNew/{projectId}')

/** Reference schemes, which are projects below a project. */
export const getProjectPlan = signedDesign.get<Project[], [query: { parentProjectId: Id }]>(
  '/codesign/project/getProjectPlan',
)
export const deleteProjectPlan = signedDesign.delete<unknown, [childProjectId: Id]>(
  '/codesign/project/deleteProjectPlan?childProjectId={childProjectId}',
)

/** The companion client's id of a scene. */
export const notifyGetProIDFromDProID = rooms.get<unknown, [id: Id]>(
  '/codesign/project/notifyGetProIDFromDProID/{id}',
  { isNoError: true },
)
export const getDeliveryProjectsPage = rooms.find<Rows<Project>>('/codesign/deliveryProject/getDeliveryProjectsPage')
export const updateDeliveryProjectDeliveryStatus = rooms.post(
  '/codesign/deliveryProject/updateDeliveryProjectDeliveryStatus',
)
/** Starts the export of a bill of materials; `queryByTaskId` tells when it is done. */
export const exportMaterials = rooms.find<{ taskId: string; useTime: number }>('/codesign/materials/exportMaterials', {
  isNoError: true,
})
/** State of an export: `taskStatus` 2 is done, `result` then the file. */
export const queryByTaskId = rooms.get<{ taskStatus: number; result?: string }, [taskId: Id]>(
  '/codesign/report/task/queryByTaskId/{taskId}',
  { isNoError: true },
)

/** Issues the id with which the companion client opens a project. */
export const cdesignVstart = launch.get<{ openId?: string }>('/public/index.php/launch/CDesign/vstart')
/** The same for a goods item's scene. */
export const openDirectly = launch.get<{ openId?: string }>('/public/index.php/launch/CDesign/openDirectly')
export const GetDProIDFromProID = launch.get<{ DProID: Id }, [ProID: Id]>(
  '/public/index.php/launch/CDesign/GetDProIDFromProID?ProID={ProID}',
)
export const setTeamAdminFromIM = launch.get<unknown, [DProID: Id, DUserID: Id]>(
  '/public/index.php/launch/CDesign/setTeamAdminFromIM?DProID={DProID}&DUserID={DUserID}',
  { changes: true },
)
/** Scene packs that the companion client lacks or no longer needs. */
export const getHuijingUpdatePakV27 = launch.get<PakUpdate, []>(
  '/public/index.php/launch/CDesign/getHuijingUpdatePakV27',
)
export const cityList = openFront.get<Region[], []>('/api/front/city/list')

export const getProjectMaterialsPage = front.find<Rows<ProjectMaterial>>(
  '/api/front/project/materials/getProjectMaterialsPage',
  { nulls: ['vrDeleteFlag'] },
)
/** Draws the bill of materials from the scenes anew; answers with its spaces and groups. */
export const refreshVRMaterials = front.get<{ spaceList?: string[]; assistGroupList?: string[] }, [projectId: Id]>(
  '/api/front/project/materials/refreshVRMaterials/{projectId}',
)
/** The same for who asks for it, and has to know whether it was done. */
export const rebuildVRMaterials = front.get<unknown, [projectId: Id]>(
  '/api/front/project/materials/refreshVRMaterials/{projectId}',
  { changes: true },
)
/** The demands in which any of the materials is being asked for. */
export const getMaterialBindChildDemand = front.find<number[]>(
  '/api/front/project/materials/getMaterialBindChildDemand',
)
/** Brings the bill's products up to date. */
export const insertStoreAlterPrice = front.get<unknown, [projectId: Id]>(
  '/api/front/project/materials/insertStoreAlterPrice/{projectId}',
  { changes: true },
)

export const queryProjectProductChild = front.find<Rows<QuotedGoods>>(
  '/api/front/product/child/demand/queryProjectProductChild',
)
export const queryProjectProductChildCount = front.find<number>(
  '/api/front/product/child/demand/queryProjectProductChildCount',
)
export const updateProductQuantity = front.get('/api/front/product/child/demand/updateProductQuantity', {
  changes: true,
})
export const deleteProjectProductById = front.delete<unknown, [productChildDemandRelId: Id]>(
  '/api/front/product/child/demand/deleteProjectProductById/{productChildDemandRelId}',
)
/** Writes a budget of the cart into a workbook; `fileName` is its address. */
export const exportQuote = front.find<{ fileName: string }>('/api/front/product/child/demand/exportQuote')

export const addFindProductShareRecord = front.post<number>('/api/front/share/record/addFindProductShareRecord')
export const getShareRecord = front.get<ShareRecord, [id: Id]>('/api/front/share/record/getShareRecord/{id}')
/** Code that opens a page of the mini program. */
export const qrcodeGet = front.find<{ code: string }>('/api/front/qrcode/get')

export const frontCategory = front.get<ProductCategory[], []>('/api/front/category')
export const queryTagListById = front.get<Rows<Pick<CategoryTagGroup, 'name' | 'subTagList'>>>(
  '/api/front/system/tag/queryTagListById',
)

export const addressList = front.get<Rows<DeliveryAddress>>('/api/front/address/list')
export const addressEdit = front.post<DeliveryAddress>('/api/front/address/edit', { isNoError: true })
export const defaultAddress = front.get<DeliveryAddress | null, []>('/api/front/address/default')
export const getDetailById = front.get<DeliveryAddress, [addressId: Id]>('/api/front/address/getDetailById/{addressId}')

export const allUserByPhoneOrName = front.find<Rows<KnownUser>>('/api/front/user/allUserByPhoneOrName')
export const findUserListByIdentityType = front.get('/api/front/findUserListByIdentityType')
/** What everybody may know of a user. */
export const frontCommon = front.get<KnownUser, [lxuUid: Id]>('/api/front/common/{lxuUid}')
