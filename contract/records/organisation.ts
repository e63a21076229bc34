export type OrgType =
  /** The platform itself. */
  | 'SYSTEM_STORE'
  | 'DESIGNER_STORE'
  | 'SMALL_STORE'
  /** A brand's factory. */
  | 'SUPPLIER_STORE'
  | 'PROCURE_STORE'
  | 'HY_PARTNER_STORE'
  | 'BUSS_DISTRICT_STORE'
  | 'REALESTATEDEVELOPERS'
  | 'PROPERTYCOMPANY'

/** An organisation where it is one of several. */
export interface Company {
  id: number
  orgName: string
}

/** A brand of the platform. */
export interface Brand {
  id: number
  brandName: string
  brandLogo?: string
}

/** A brand of the user's organisation, as the mall knows it. */
export interface OrgBrand extends Brand {
  name: string
}

/** A brand as the mall knows it. */
export interface StoreBrand {
  id: string
  name: string
  logo: string
}

/** A brand that a search of goods has found; `value` is its id. */
export interface FoundBrand {
  id: string
  name: string
  url: string
  value: string
}

/** A business district. */
export interface District {
  id: number
  name: string
  /** Address of its logo. */
  avatar?: string
}
