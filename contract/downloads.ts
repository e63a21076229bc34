export type DownloadStatus = 'start' | 'downloading' | 'pause' | 'success' | 'error'

/** One file that the download manager fetches in ranges. Fields of the asking page's own record travel along. */
export interface DownloadTask {
  url: string
  targetPath: string
  /** The manager's key, as the page sent it. */
  fileName: string
  /** The decoded name: what pages name the task by, and the finished file. */
  finalName: string
  fileExt: string
  finalPath: string
  tempDir: string
  chunkSize: number
  concurrent: number
  status: DownloadStatus
  totalSize: number
  totalLoaded: number
  /** Bytes a second. */
  speed: number
  chunkLength: number
  isPaused: boolean
  /** It failed for want of room on the disk. */
  lacksRoom?: boolean
  pendingChunks: number[]
  [own: string]: unknown
}

export interface DownloadReply {
  code: number
  message: string
}

/** A file of the folder that the user picked, with its place below the material folder of the object storage. */
export interface PickedFile {
  name: string
  path: string
  size: number
  folderName: string
}

interface PakUpdateItem {
  PakUrl: string
  [own: string]: unknown
}

/** What the companion client's scenes lack, and what they no longer need. */
export interface PakUpdate {
  update_list?: PakUpdateItem[]
  to_delete_paks?: string[]
}

/** One step of the companion client's scene-pack update. */
export interface PakProgress {
  success: boolean
  type?: 'delete' | 'download_skip' | 'download_start' | 'download_complete' | 'download_error' | 'complete' | 'error'
  message: string
  fileName?: string
  /** Position in the list of packs, from 1. */
  progress?: number
  total?: number
  item?: PakUpdateItem
  error?: string
}

/** The channels on which the download of one address reports; the address is the very text that was asked for. */
export const downloadChannels = (url: string) => ({
  progress: url,
  done: `${url}:done`,
  error: `${url}:error`,
  paused: `${url}:download-paused`,
})

/** What a page hears in place of a file when the user chose no place for it. */
export const saveCancelled = '已取消下载'
