import type { Stored } from '../store/collection'

/** An item of a dictionary: a setting of the platform, or a choice in a form. */
export interface DictEntry extends Stored {
  code: string
  label: string
  text: string
  value: string
  enabled: boolean
}

export interface Brand extends Stored {
  brandName: string
  brandLogo: string
  orgId?: number
  ownerId?: number
  recommend: boolean
  /** 4 = approved. */
  status: number
}
