/** A picture picked from disk. Hosts keep the record and see it change while it is uploaded. */
export interface UploadItem {
  /** The content alone, without name or type. */
  file: Blob
  /** The full path on this computer. */
  fileName: string
  progress: number
  status: 'pending' | 'success' | 'error'
  /** A local address, then that of the stored file, as `result` has it too. */
  url: string
  result?: string
}
