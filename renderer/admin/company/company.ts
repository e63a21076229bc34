import type { AdminCompany, CompanyChange } from '#contract/records/organisation'

export const blank = {
  licenseUrl: '',
  orgLogUrl: '',
  orgShortName: '',
  legalPerson: '',
  address: '',
  /** Codes of province, city and district. */
  addressCascader: [] as number[],
}
export type CompanyFields = typeof blank

/** An address that repeats the host of the stored pictures is good from its last mention on. */
export function sanitizeUrl(url = '', base = window.desktop.endpoints.production.staticFileBase) {
  if (!base || !url?.includes(base)) return url ?? ''
  return base + (url.split(base).filter(Boolean).at(-1) ?? '')
}

export const isPdf = (url: string) => /\.pdf/i.test(url)

const regionsOf = ({ supplierProvinceCode, supplierCityCode, supplierAreaCode }: Partial<AdminCompany>) =>
  [supplierProvinceCode, supplierCityCode, supplierAreaCode].filter(Boolean).map(Number)

/** Stored records have the licence in the field of the logo, and the other way round. */
export function formOf(company: Partial<AdminCompany> = {}): CompanyFields {
  const regions = regionsOf(company)
  return {
    licenseUrl: sanitizeUrl(company.supplierOrgLogUrl || company.licenseUrl),
    orgLogUrl: sanitizeUrl(company.supplierLicenseUrl || company.companyLogo),
    orgShortName: company.departShortName ?? '',
    legalPerson: company.supplierLegalRepre ?? '',
    address: company.supplierAddress ?? '',
    addressCascader: regions.length === 3 ? regions : [],
  }
}

/** What changes are laid onto: the form shows no region that ends above the district, but a save must not lose it. */
export const storedOf = (company: Partial<AdminCompany>): CompanyFields => ({
  ...formOf(company),
  addressCascader: regionsOf(company),
})

export function changeOf(
  fields: CompanyFields,
  { id, orgRole }: Partial<AdminCompany> = {},
  nowRole = '',
): CompanyChange {
  const [provinceCode = '', cityCode = '', areaCode = ''] = fields.addressCascader.map(String)
  return {
    id,
    orgRole,
    nowRole,
    licenseUrl: fields.licenseUrl,
    companyLogo: fields.orgLogUrl,
    companyShortName: fields.orgShortName,
    legal: fields.legalPerson,
    address: fields.address,
    provinceCode,
    cityCode,
    areaCode,
  }
}

/** Which form a company has is no part of what it calls itself. */
export const shortNameOf = (name: string) => name.replace('有限公司', '').replace('有限责任公司', '')
