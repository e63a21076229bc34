/** Temporary leave to put one file into the object storage. */
export interface UploadCredentials {
  region: string
  accessKeyId: string
  accessKeySecret: string
  stsToken: string
  bucket: string
  /** Folder of the stored file. */
  filePrefix: string
  /** Where the storage is, when it isn't the provider's own of that region. */
  endpoint?: string
}
