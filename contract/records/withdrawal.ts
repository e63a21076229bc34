/** -1 refused, 3 waits for the audit, 4 approved and to be paid, 5 paid, 6 waits for its invoice. */
export type WithdrawalStatus = -1 | 0 | 1 | 3 | 4 | 5 | 6

/** What somebody wants paid out of what they have earned. Amounts are in yuan. */
export interface Withdrawal {
  id: number
  withdrawalNo: string
  extractPrice: number | string
  /** With an invoice, or less a tax that the platform withholds. */
  withdrawalType: 'company' | 'person'
  /** Who receives it, and on which account. */
  realName?: string
  bankCode?: string
  bankName?: string
  /** What the applicant adds: the details name it `mark`, the lists `remark`. */
  mark?: string
  remark?: string
  createTime: string
  status: WithdrawalStatus | `${WithdrawalStatus}`
  /** Why it was refused. */
  failMsg?: string
  settleTime?: string
  /** Files: addresses and names, joined by commas in the same order. */
  invoiceUrl?: string
  invoiceName?: string
  settleVoucherUrl?: string
  settleVoucherName?: string
  /** Set when it is about materials, not about goods. */
  dataOrderId?: string
}

/** Something sold whose income a withdrawal pays out. */
export interface WithdrawnOrder {
  image?: string
  productName: string
  cateName?: string
  createTime: string | number
  orderId: string
  payPrice: number | string
  brokeragePrice: number | string
}

/** A step in the life of a withdrawal. */
export interface WithdrawalStep {
  withdrawalNo: string
  createTime: string
  createByName?: string
  remark?: string
}
