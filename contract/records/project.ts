import type { ModelInfo } from './goods'
import type { ContactEntry } from './chat'
import type { Estate } from './estate'

/** An entry of a project's materials (type 0), attachments (1) or album (2). */
export interface ProjectFile {
  name: string
  url: string
  type: 0 | 1 | 2
  check?: boolean
  id?: number
  dmId?: number | string
  dmClass?: ModelInfo['class']
  /** The class that the companion client sorts its model into. */
  mqClassificationId?: number
  format?: string
  isVideo?: boolean
  videoCoverUrl?: string
  /** As the upload left it. */
  status?: 'success'
  uid?: number
  percentage?: number
}

/** A collaborator, taken over from the address book. */
export interface ProjectMember extends ContactEntry {
  viewName?: string
  headPic?: string
}

/** What design projects and show flats have in common. */
interface AnyProject {
  id: number
  /** The number that people know it by; that of a reference scheme has three parts, others have two. */
  code: string
  name: string
  coverImageUrl?: string
  /** Version of the companion client that it belongs to. */
  version: string
  description?: string
  area?: number
  provinceCode?: number
  cityCode?: number
  areaCode?: number
  geoId?: number
  geoName?: string
  detailAddress?: string
  houseId?: number
  houseName?: string
  houseTypeId?: number
  houseTypeName?: string
  style?: string
  /** The owner. */
  lxuUid: number
  createUser?: string
  realName?: string
  orgName?: string
  assistList: ProjectMember[]
  projectAssistsIds: number[]
  materialList: ProjectFile[]
  attachmentList: ProjectFile[]
  picList: ProjectFile[]
  /** Its place in the list at hand; larger values stand earlier. */
  sort?: number
  createTime: string
  updateTime: string
}

/** A design project: its id is at most 1,000,000. */
export interface Project extends AnyProject {
  /** 1 to 10 are kinds of homes, 0 is "other", 11 a scene service. */
  type: number
  /** 0 draft, 1 in progress, 2 closed. */
  status: number
  projectProperty?: string
  purchasePredictTime?: string
  /** 0: made for another user and not delivered yet. 2: the copy that stays with its maker. */
  deliveryStatus: number | null
  originallyDeliveryLxuId?: number
  imGroupId?: string
  buildingId?: number
  roomId?: number
  /** The client's page of this project, and whether it was seen on the desktop. */
  coDProjectHome?: { id: number; lxuUid: number; readFlagPc: boolean }
  isShowTask: boolean
  designerUid?: number
  designerRealName?: string
  designerAvatar?: string
}

/** A to-do of a project, worded as the companion client's task service does. */
export interface ProjectTask {
  Name: string
  /** 0 not started, 1 in progress, 2 done. */
  State: number
  /** An image line ("Img") holds an address, any other rich text. */
  Detail?: { UserName: string; Time: string; Type: string; Value?: string }[]
}

/** A digital show flat of an estate: its id is above 1,000,000. */
export interface ShowFlatProject extends AnyProject {
  /** 0 draft, 1 in design, 2 under review, 3 published, 4 rejected. */
  status: number
  decorationStandard?: string
  designer?: { lxuUid: number }
  designerResponse?: { lxuUid: number; avatar?: string; nickname?: string }
}

/** A show flat that was sent to review: 0 waiting, 1 rejected, 2 passed. */
export interface ShowFlatReview {
  id: number
  modeRoomId: number
  modeRoomName: string
  houseName?: string
  houseTypeName?: string
  code: string
  status: 0 | 1 | 2
  createTime: string
  auditTime?: string
  remark?: string
}

/** A project as the plaza shows it to everybody. */
export interface PlazaProject extends Pick<Project, 'id' | 'name' | 'code' | 'type' | 'geoName' | 'houseName'> {
  area?: number
  createTime: string
  /** Its designer, and their company. */
  lxuName?: string
  lxuUid?: number
  orgName?: string
}

/** A project or show flat as managers see it. */
export interface OverseenProject extends Project {
  houseArea?: number
  /** The estate of a show flat. */
  houseDetailResponse?: Pick<Estate, 'name' | 'address' | 'provinceCode' | 'cityCode' | 'areaCode'>
  /** The collaborator for whom it stands in the list. */
  assist?: ProjectMember
}

export const fileLists = ['materialList', 'picList', 'attachmentList'] as const

/** The kinds of design projects, by their `type`. */
export const projectTypes = [
  '其他',
  '单身公寓',
  'LOFT',
  '普通住宅',
  '大平层',
  '别墅',
  '排屋',
  '自建房',
  '叠墅',
  '楼盘数字板房',
  '展厅',
] as const

/** The project that the user works on. `type` tells how they relate to it: 1 own, 2 taking part, 3 a show flat. */
export type CurrentProject = (Omit<Project, 'type'> | ShowFlatProject) & { type: 1 | 2 | 3 }

/** What a list to choose it from tells of it. */
export type ProjectEntry = Pick<CurrentProject, 'id' | 'code' | 'name' | 'sort' | 'type'>
