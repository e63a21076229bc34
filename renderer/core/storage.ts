import type { FrontRoleInfo, ImUser, LoginUser, Role } from '#contract/records/account'
import type { ChatMessage } from '#contract/records/chat'
import type { CloudDisk } from '#contract/records/cloud'
import type { DictItem } from '#contract/records/dictionary'
import type { GoodsFileRecord } from '#contract/records/goodsFile'
import type { DownloadTask } from '#contract/downloads'
import type { GpuInfo } from '#contract/system'

/** A sign-in form as it rests on the machine: `pwd` is protected by the operating system. */
export interface SavedSignIn {
  account: string
  pwd: string
}

/** Values that are kept as JSON. */
export interface StoredRecords {
  user: LoginUser
  userInfo: ImUser
  role: Role
  roleInfo: FrontRoleInfo
  loginForm: SavedSignIn
  recordList: SavedSignIn[]
  /** The last and the default role of each account, as `lxuUid`, or "" when unset. */
  loginCache: Record<string, { lastLoginUid: number | ''; defaultLoginUid: number | string }>
  OrgList: { DesignerOrg: unknown; DistrictList: boolean }
  default_img: DictItem[]
  tabs: unknown[]
  flatMenuRoutes: string[]
  routeParams: Record<string, unknown>
  gpuInfo: GpuInfo[]
  downloadRecord: DownloadTask[]
  /** Records of finished ones that the services have yet to hear of. */
  finishedDownloads: (Omit<GoodsFileRecord, 'createTime'> & { wasRefused?: boolean })[]
  /** Forms that wait while collaborators are picked in the address book. */
  ruleForm: Record<string, unknown>
  ruleForm_houses: Record<string, unknown>
  ruleForm_download: Record<string, unknown>
  /** Uses of a rented machine that may have been paid with a phone, and were not played yet. */
  playOrders: { outTradeNo: string; user: string; payableUntil: number }[]
  /** Each user's cloud disk as it was before a payment whose answer nobody has heard. */
  unansweredDisks: Record<string, CloudDisk | undefined>
  taskClickList: unknown[]
  'search-history': string[]
  /** The latest group messages, for each user in each role. */
  [recent: `${string}-recent-messages`]: ChatMessage[]
}

/** Values that are kept as they are. */
export type StoredText =
  | 'cookie'
  | 'lxuUid'
  | 'userAccount'
  | 'AuthoriZation'
  | 'article_Token'
  | 'rongCloudToken'
  | 'accessToken'
  | 'refreshToken'
  | 'access_Token'
  | 'refresh_Token'
  | 'managerAccessToken'
  | 'managerRefreshToken'
  | 'token'
  | 'routePath'
  | 'isDefaultWork'
  | 'isSavedAccounts'
  | 'isHighEndGPU'
  | 'isFirstLogin'
  | 'isFirstEntry'
  /** "1": files of goods are fetched without a question. */
  | 'downloadFileTop'
  | 'hotWordsList'
  | 'hotWordsReloadTime'
  | 'chat_home_scroll_position'
  | `lxu_path_${string}`

type Stored = StoredText | keyof StoredRecords

/** What found no room on this machine. This window has it for as long as it is open. */
const homeless = new Map<Stored, string>()

const read = (key: Stored) => localStorage.getItem(key) ?? homeless.get(key) ?? null
/** False when only this window could keep it. */
function write(key: Stored, value: string) {
  homeless.delete(key)
  try {
    localStorage.setItem(key, value)
    return true
  } catch (failure) {
    console.error(failure)
    // The former value would pass for this one.
    localStorage.removeItem(key)
    homeless.set(key, value)
    return false
  }
}
function remove(key: Stored) {
  homeless.delete(key)
  localStorage.removeItem(key)
}

/** What the windows of this machine share and keep across restarts. A full storage stops nobody's work. */
export const storage = {
  /** The empty text when nothing is stored. */
  text: (key: StoredText) => read(key) ?? '',

  /** Nothing when nothing is stored, or nothing that can be read. */
  record<K extends keyof StoredRecords>(key: K): StoredRecords[K] | undefined {
    try {
      const value = JSON.parse(read(key) ?? 'null')
      return typeof value === 'object' && value !== null ? value : undefined
    } catch {
      return undefined
    }
  },

  setText: (key: StoredText, value: string | number) => write(key, String(value)),
  setRecord: <K extends keyof StoredRecords>(key: K, value: StoredRecords[K]) => write(key, JSON.stringify(value)),
  remove,
}

const signInKeys: Stored[] = [
  'cookie',
  'lxuUid',
  'userInfo',
  'user',
  'token',
  'accessToken',
  'refreshToken',
  'OrgList',
  'access_Token',
  'refresh_Token',
  'article_Token',
  'AuthoriZation',
  'managerAccessToken',
  'tabs',
  'role',
  'flatMenuRoutes',
  'routePath',
]

/** Forgets who is signed in. The saved sign-in form, the role memory, settings and install folders stay. */
export function clearLoginStorage() {
  signInKeys.forEach(remove)
}

/** Forgets what the last account looked for here, and where it was: that is nobody else's business. */
export function forgetTraces() {
  const traces: Stored[] = ['search-history', 'chat_home_scroll_position', 'routeParams']
  traces.forEach(remove)
  for (const search of ['keyword', 'file_info']) sessionStorage.removeItem(search)
}
