/** Who may use the materials of a brand, beside the brand itself. */

/** What a brand pays the platform for each party that it authorises, in yuan. */
export const authorizationFee = 300

export interface BrandAuthorization {
  id: number
  brandName: string
  brandLogo?: string
  /** 3: a person, else an organisation. */
  authorizedPartyType: 1 | 3
  authorizedPartyName?: string
  /** Whom the organisation is reached by. */
  authorizedPartyUserName?: string
  logo?: string
  phone?: string
  /** False once it was taken back, which happened at `authorizationDate`. */
  authorizationStatus: boolean
  authorizationDate?: string
  /** The payment. */
  orderId: string
  orderCreateTime: string
}

/** A person who can be authorised. */
export interface Member {
  uid: number
  nickname?: string
  phone: string
}

/** An organisation that can be. */
export interface Party {
  id: number
  name: string
  phone?: string
  orgRole: string
}
