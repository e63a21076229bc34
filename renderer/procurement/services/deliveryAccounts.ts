/*
 * Describes the two kinds of receivers of a scene, with their labels and the call that registers
 * each from a phone number alone, and writes an account as one line of text.
 */
import type { DeliveryAccount } from '#contract/records/account'
import type { ApiResponse } from '@/core/response'
import { registerProcureStore, registerUsers } from '@/services/procureApi'

/** 1 for businesses, 2 for consumers. */
export type ServiceType = 1 | 2

/** Who receives a scene. */
export interface Receiver {
  account: DeliveryAccount
  serviceType: ServiceType
}

export const receivers: Record<
  ServiceType,
  {
    label: string
    identityType: DeliveryAccount['identityType']
    role: string
    register: (phone: string) => Promise<ApiResponse<Pick<DeliveryAccount, 'uid'>> | undefined>
  }
> = {
  1: {
    label: 'B端用户',
    identityType: 'PROCURE_ADMIN',
    role: '小店伙伴',
    // A phone ending in 5678 registers 小店伙伴5678, as organisation and legal name alike.
    register(phone) {
      const name = `小店伙伴${phone.slice(-4)}`
      return registerProcureStore({ orgName: name, legal: name, phone })
    },
  },
  2: { label: 'C端用户', identityType: 'USERS', role: '玩家', register: registerUsers },
}

/**
 * A missing name leaves its place empty, as in 'a--玩家'.
 */
export const accountText = ({ account, realName, identityType }: DeliveryAccount) =>
  [account ?? '', realName ?? '', receivers[identityType === 'USERS' ? 2 : 1].role].join('-')
