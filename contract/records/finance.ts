/** An amount that the wallet can be topped up with, in yuan. */
export interface FaceValue {
  id: number
  price: number
}

/** A recharge that has been ordered, paid or not. */
export interface RechargeOrder {
  id: number
  paid: boolean
}

/** A member of an organisation. */
interface Staff {
  avatar?: string
  realName?: string
  /** Their phone. */
  account: string
  /** Code of their role. */
  identityType: string
}

/** Somebody whom the organisation's administrator pays for; and somebody for whom they don't yet. */
export interface PaidStaff extends Staff {
  id: number
  createTime: string
}
export interface UnpaidStaff extends Staff {
  staffUid: number
}

/** Whose balance pays for a member. */
export interface PayOnBehalf {
  staffUid: number
  createLxuUid: number
}

/** A change of somebody's balance: the amount is in yuan and never negative. */
export interface BillRow {
  id: number
  /** Spending, a recharge, or money that came back. */
  type: 'pay_order' | 'pay_recharge' | 'pay_refund'
  /** Of spending: 1 materials, 2 brand authorisations, 3 cloud computers. */
  transactionType?: 1 | 2 | 3
  add_time: string
  /** The order. */
  linkId?: string
  number: number | string
  /** Who bought, at the expense of whoever reads this. */
  staffUserName?: string
  staffPhone?: string
}
