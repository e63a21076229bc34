import { computed } from 'vue'
import type { Role, RoleCode } from '#contract/records/account'
import { useAccount } from './account'

/** What screens ask about a role: who works in it, and in what organisation. */
export function rightsOf(role: Role | undefined) {
  const is = (...codes: RoleCode[]) => Boolean(role) && codes.includes(role!.role)
  return {
    isConsumer: is('USERS'),
    isDesigner: is('INDIVIDUAL_MEMBER', 'DESIGNER'),
    isShopPartner: is('PROCURE_ADMIN'),
    isCloudAssistant: is('CLOUD_ASSI'),
    isSmallAdmin: is('SMALL_ADMIN'),
    mayUseCloudPc: is('USERS', 'INDIVIDUAL_MEMBER', 'DESIGNER', 'CLOUD_ASSI', 'SHIZHUANG_GUWEN'),
    isSupplier: role?.orgTypeCode === 'SUPPLIER_STORE',
    isPartnerStore: role?.orgTypeCode === 'HY_PARTNER_STORE',
    isProcurementStore: role?.orgTypeCode === 'PROCURE_STORE',
    isSmallShop: role?.orgTypeCode === 'SMALL_STORE',
    inDistrict: role?.districtTypeCode !== 'NOT_BUSS_DISTRICT',
  }
}

/** The same of the role that the user works in. */
export function useRole() {
  const account = useAccount()
  return computed(() => rightsOf(account.role))
}
