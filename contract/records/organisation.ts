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

/** The company behind an organisation, as it shows itself. */
export interface CompanyInfo {
  orgId: number
  /** Its supplier user: quoted products and brands name it as their `supplierId`. */
  supplierUserId?: number
  companyName: string
  companyShortName?: string
  /** Who speaks for it. */
  legal?: string
  phone?: string
  provinceCode?: number
  cityCode?: number
  areaCode?: number
  address?: string
  licenseUrl?: string
  companyLogo?: string
}

/**
 * The company as the back office keeps it. The licence stands in `supplierOrgLogUrl` and the logo in
 * `supplierLicenseUrl`: stored records have them so.
 */
export interface AdminCompany {
  id: number
  orgRole: OrgType
  orgName: string
  name: string
  departShortName?: string
  supplierLegalRepre?: string
  supplierAddress?: string
  supplierOrgLogUrl?: string
  licenseUrl?: string
  supplierLicenseUrl?: string
  companyLogo?: string
  supplierProvinceCode?: number
  supplierCityCode?: number
  supplierAreaCode?: number
}

/** What the company information page changes. */
export interface CompanyChange {
  /** Missing where the organisation has no record yet. */
  id?: number
  orgRole?: string
  nowRole: string
  licenseUrl: string
  companyLogo: string
  companyShortName: string
  legal: string
  address: string
  /** Codes of regions, as texts; empty when none was chosen. */
  provinceCode: string
  cityCode: string
  areaCode: string
}

/** What a business licence says, as far as it can be read. */
export interface ReadLicence {
  companyName?: string
  legalPerson?: string
  businessAddress?: string
}

/** A brand of the platform. */
export interface Brand {
  /** The mall's has more digits than a number holds, and comes as text. */
  id: number | string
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
  logo?: string
}

/** A brand that a search of goods has found; `value` is its id. */
export interface FoundBrand {
  id: string
  name: string
  url?: string
  value: string
}

/** A business district. */
export interface District {
  id: number
  name: string
  /** Address of its logo. */
  avatar?: string
}
