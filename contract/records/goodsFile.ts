/** A file that goods come with. Names and addresses are URL-encoded. */
export interface GoodsFile {
  id: number
  fileName: string
  filePath: string
  fileSize?: number
  /** Where it is fetched from. */
  downloadLocalFilePath: string
  /** Everybody may have it. */
  isDownload: boolean
}

/** A file of goods, as a user's record of having downloaded it. Names and paths come URL-encoded. */
export interface GoodsFileRecord {
  id: number
  goodId?: number
  createBy: number | string
  fileName: string
  /** Below the folder of all attachments. */
  filePath: string
  /** Bytes. */
  fileSize?: number
  /** 1 finished, 2 asked for. */
  type: 1 | 2
  downloadTime?: number
  createTime?: string
}
