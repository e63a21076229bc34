// Messaging and admin service: sign-in and roles, users, groups, consultations, address book, notices.
import { askDesktop } from '@/core/desktop/desktop'
import { service, type Id } from '@/core/operation'
import { request, type ApiResponse } from '@/core/request'
import { storage } from '@/core/storage'
import type { ProjectTask } from '#contract/records/project'
import type {
  CommonReply,
  ConsultedOrder,
  ConsultedProduct,
  ContactEntry,
  ContactTypes,
  GroupMember,
  GroupSpecMessages,
  ImGroup,
} from '#contract/records/chat'
import type { ImSession, ImUser, LoginUser, TokenPair, WorkMenu } from '#contract/records/account'
import type { NoticeMessage } from '#contract/records/platform'
import type { Rows } from '#contract/records/rows'
import { authCookie, roleHeader } from './headers'
import { design, front } from './platform'

const im = service('IM')
const admin = service('LoginForIm')
const store = service('buyer_goods')

export const loginForIm = admin.find<LoginUser, [form: object, signal?: AbortSignal]>('/api/admin/loginForIm')
/** Makes an account for a phone number, with the code sent to it. */
export const registerPhone = admin.post('/api/admin/registerPhone')
/** Reports the chosen role. Nobody has asked for that, nor has to know when it isn't heard. */
export const userSelectRole = service('LoginForIm', 'admin').post('/api/admin/user/selectRole', { isNoError: true })
/** Work menu of the stored role. */
export const getDataHomeMenus = front.get<WorkMenu[], []>('/api/front/datahome/getDataHomeMenus', {
  headers: roleHeader,
})
/** The same for the front role of the signed-in user. */
export const selectFrontRole = front.find<WorkMenu[], []>('/api/front/datahome/selectFrontRole', {
  headers: roleHeader,
  takes: () => ({ body: { lxuUid: storage.text('lxuUid') } }),
})

/** Makes a role known to the messaging service, for `imUserLogin` to work. */
export const registImUser = front.get<unknown, [lxuUid: Id]>('/api/front/forimreq/registImUser/{lxuUid}')
/** A user whom messaging doesn't know yet is no error: who signs in tells what comes of it. */
export const imUserLogin = service('IM', 'login').find<ImSession>('/user/login', { isNoError: true })
/** Signs in to the mall's seller service. */
export const storeLogin = store.find<TokenPair, [signal?: AbortSignal]>('/store/lxu/storeLogin', {
  headers: authCookie,
})
export const updatePwd = admin.post('/api/admin/user/updatePwd')
export const sendCode = admin.post('/api/admin/sendCode')
export const loginSmsCodeForIm = admin.find<LoginUser>('/api/admin/loginSmsCodeForIm')
export const getUser = im.get<ImUser, [id: Id]>('/user/{id}')
export const getUserInfoList = im.find<ImUser[], [rongCloudUids: string[]]>('/user/getUserInfoList')
/** Roles of one user. */
export const userRoles = im.get<string[], [id: Id]>('/user/userRoles/{id}')

/** Phrases that the user keeps for quick answers. */
export const commonReplyList = im.get<CommonReply[], [lxuUid: Id]>('/commonreply/list/{lxuUid}')
export const commonReplyAdd = im.post('/commonreply/add')
export const commonReplyUpdate = im.post('/commonreply/update')
/** Deletes a phrase. */
export const deleteCR = im.post('/commonreply/deleteCR')

export const getGroup = im.get<ImGroup, [id: Id]>('/group/{id}')
export const groupMembers = im.get<GroupMember[], [id: Id]>('/group/{id}/members', { isNoError: true })
export const groupCreate = im.post('/group/create')
export const groupAdd = im.post('/group/add')
export const groupKick = im.post('/group/kick')
export const groupQuit = im.post('/group/quit')
export const getGroupInfoByIds = im.find<ImGroup[], [ids: Id[]]>('/group/getGroupInfoByIds')

/** Opens the chat about a wholesale product. */
export const createConsultationGroup = im.post('/group/createConsultationGroup', { headers: authCookie })
/** Opens the chat about a note. */
export const createNoteArticleConsultationGroup = im.post('/group/createNoteArticleConsultationGroup', {
  headers: authCookie,
})
/** Opens the chat about an offered service. */
export const createServiceManagerConsultationGroup = im.post<{ imGroupId: Id }>(
  '/group/createServiceManagerConsultationGroup',
  { headers: authCookie },
)
/** Posts the card that tells what a consultation is about. */
export const sendSpecMesg = im.post('/specmsg/sendSpecMesg', { headers: authCookie })
/** Cards of a consultation. */
export const getGroupSpecMesg = im.get<GroupSpecMessages | null, [id: Id]>('/specmsg/getGroupSpecMesg/{id}')
/** Products that such cards show, as the customer sees them. */
export const getProductDetailList = im.find<ConsultedProduct[]>('/specmsg/getProductDetailList')
export const getOrderDetailList = im.find<ConsultedOrder[]>('/specmsg/getOrderDetailList')

export const uploadFile = im.upload('/api/uploadFile')

/** Categories of the address book, by their label. */
export const mainCate = im.get<Record<string, string>, []>('/user/contactAddressBook/mainCate')
export const getContactType = im.get<ContactTypes, []>('/user/contactAddressBook/getContactType')
export const contactAddressBookAll = im.get<ContactEntry[], []>('/user/contactAddressBook/all')
/** Given a signal, a search as the user types: the next one may end it, and the caller tells of failures. */
export const searchContactAddressBook = im.find<ContactEntry[], [query: object, signal?: AbortSignal]>(
  '/user/contactAddressBook/searchContactAddressBook',
  { takes: (body, signal) => ({ body, signal, isNoError: signal !== undefined }) },
)

/** Id of the project that a group belongs to. Most groups have none, which is no error. */
export const getProjectByImGroupId = design.get<number | string, [id: Id]>(
  '/codesign/project/getProjectByImGroupId/{id}',
  {
    showAllResponse: true,
  },
)
/** Makes members of a group collaborators of its project. */
export const addAssistFromImGroup = design.post('/codesign/project/im/addAssistFromImGroup')

const taskServiceAddress = design.get<unknown, []>('/codesign/project/getTaskFromDProIDUrl')
let taskService: `http${string}` | undefined

/** To-do items of a project. They live in a service of their own, which the project service names once. */
export async function taskByDProID({ DProID }: { DProID: Id }): Promise<ApiResponse<ProjectTask[]> | undefined> {
  if (!taskService) {
    const answer = await taskServiceAddress()
    if (!answer) return undefined
    if (!answer.message?.startsWith('http')) throw new Error('The project service named no task service.')
    await askDesktop('task-service', { authCookie: storage.text('cookie') })
    taskService = answer.message as `http${string}`
  }
  // The address ends where the id begins, be it with a slash or a query.
  return request({ method: 'GET', base: `${taskService}${encodeURIComponent(DProID)}`, path: '' })
}

/** Front roles of the signed-in user. */
export const findUserRoleList = front.get<{ code: string; name: string }[], []>('/api/front/findUserRoleList')
/** System messages; `status` 0 are the unread ones. */
export const messagePage = front.get<Rows<NoticeMessage>>('/api/front/message/page')
/** Marks all messages of the stored role as read. */
export const readBatch = front.get<unknown, []>('/api/front/message/readBatch/{lxuUid}', {
  changes: true,
  takes: () => ({ values: { lxuUid: storage.record('role')?.lxuUid } }),
})
/** Reports that a message was opened. Where that isn't heard it stays new, and that is all. */
export const messageRead = front.put<unknown, [id: Id]>('/api/front/message/read/{id}', { isNoError: true })
