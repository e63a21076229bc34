// Co-design service: show flats and their reviews. Admin service: the articles that present them.
import type { Article } from '#contract/records/platform'
import type { Estate } from '#contract/records/estate'
import type { Company } from '#contract/records/organisation'
import { service, type Id } from '@/core/operation'
import type { District } from '#contract/records/organisation'
import type { Region } from '#contract/records/platform'
import type { PlazaProject, ShowFlatProject, ShowFlatReview } from '#contract/records/project'
import type { Rows } from '#contract/records/rows'
import { changedArticle, newArticle, type ShowFlatArticle } from './articleFields'
import { admin, front } from './platform'

const rooms = service('houses_is')

export const modeRoomGetOwnProjects = rooms.get<Rows<ShowFlatProject>>(
  '/codesign/project/modeRoomProject/getOwnProjects',
  {
    fixed: { version: 1.1 },
  },
)
export const findSampleRoomList = rooms.find<Rows<ShowFlatProject>>(
  '/codesign/project/modeRoomProject/findSampleRoomList',
  {
    fixed: { version: 1.1 },
  },
)
/** The projects of all. */
export const findProjectSquareList = rooms.find<Rows<PlazaProject>>(
  '/codesign/project/modeRoomProject/findProjectSquareList',
)
/** One show flat. */
export const modeRoomProjectDetail = rooms.get<ShowFlatProject, [id: Id]>(
  '/codesign/project/modeRoomProject/projectDetail/{id}',
)
/** The estate behind a show flat. */
export const modeRoomQueryHouseDetail = rooms.get<Estate, [query: { id: Id }]>(
  '/codesign/project/modeRoomProject/queryHouseDetail/{id}',
)

export const modeRoomPublishProject = rooms.post('/codesign/project/modeRoomProject/publishProject')
export const modeRoomSaveDraft = rooms.post('/codesign/project/modeRoomProject/saveDraft')
export const modeRoomDuplicateAsDraft = rooms.post<unknown, [project: { projectId: Id }]>(
  '/codesign/project/modeRoomProject/duplicateAsDraft/{projectId}',
  { record: 'query' },
)
/** Takes a show flat off the user's list. */
export const modeRoomRemoveProject = rooms.post<unknown, [projectId: Id]>(
  '/codesign/project/modeRoomProject/remove/{projectId}',
)
export const modeRoomDelProject = rooms.post<unknown, [projectId: Id]>(
  '/codesign/project/modeRoomProject/del/{projectId}',
)
export const modeRoomTopProject = rooms.get<unknown, [id: Id]>('/codesign/project/modeRoomProject/topProject/{id}', {
  changes: true,
})

export const modeRoomAddDesignMaterial = rooms.post('/codesign/project/modeRoomProject/addDesignMaterial', {
  isNoError: true,
})
/** Records a goods item as used in the current project. */
export const addProjectRunning = rooms.post('/codesign/project/addProjectRunning', { isNoError: true })

/** Regions that have show flats. */
export const modeRoomListTree = rooms.get<Region[], []>('/codesign/project/modeRoomProject/list/tree')
export const getDesignerCompanyList = rooms.get<Company[]>('/codesign/project/modeRoomProject/getDesignerCompanyList')

export const submitReview = rooms.post('/codesign/project/modeRoomReview/submitReview')
export const findReviewRecordPage = rooms.find<Rows<ShowFlatReview>>(
  '/codesign/project/modeRoomReview/findReviewRecordPage',
)
export const reviewPass = rooms.post('/codesign/project/modeRoomReview/reviewPass')
export const reviewNotPass = rooms.post('/codesign/project/modeRoomReview/reviewNotPass')

/** The user's designer organisation, empty without one. */
export const getDesignerOrg = rooms.get<unknown, []>('/codesign/user/getDesignerOrg')
/** Sends what it is given; that of `buyerMallApi` asks for all types where none is. */
export const getDistrictList = rooms.get<District[]>('/codesign/user/getDistrictList')

/** The article that presents a show flat. */
export const articleSave = admin.post<unknown, [form: ShowFlatArticle]>('/api/admin/article/save', {
  takes: (form) => ({ body: newArticle(form) }),
})
export const articleUpdate = admin.post<unknown, [form: ShowFlatArticle]>('/api/admin/article/update', {
  takes: (form) => ({ query: { id: form.id }, body: changedArticle(form) }),
})

/** Ids of the estates of a district. */
export const findDistrictHouseIds = front.get<number[]>('/api/front/datahome/findDistrictHouseIds')
export const listByRole = front.get<Rows<Article>>('/api/front/article/listByRole')
