/** A version of the companion 3D client: where it comes from, and where it is on this machine. */
export interface CompanionVersion {
  version: string
  label: string
  /** The archive's name and address. */
  filename: string
  downUrl: string
  /** The install folder, or the empty text. */
  path: string
  /** The launcher is in that folder. */
  installed: boolean
}

/** Where in its install folder a version looks for files of goods. */
export const attachmentPlace = 'VT/Download'
