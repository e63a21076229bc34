import type { IncomeSource } from '#contract/records/income'
import type { InvoiceApplication } from '#contract/records/invoice'
import type { Withdrawal } from '#contract/records/withdrawal'
import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** The id is the user's. */
export interface Wallet extends Stored {
  balance: number
}

export interface Bill extends Stored {
  /** Whose balance it changed, and who bought. */
  userId: number
  buyerId: number
  /** Spending, a recharge, or money that came back. */
  type: 'pay_order' | 'pay_recharge' | 'pay_refund'
  /** Of spending: 1 materials, 2 brand authorisations, 3 cloud computers. */
  transactionType?: 1 | 2 | 3
  number: number
  linkId: string
  add_time: string
  staffUserName: string
  staffPhone: string
}

/** A member of an organisation whom its administrator pays for. */
interface Payer extends Stored {
  staffId: number
  payerId: number
  createTime: string
}

/** Materials that were bought in one step. Its number: `orderNumber` in sell.ts. */
export interface MaterialSale extends Stored {
  /** Who has them, who bought them, and whose balance paid. */
  userId: number
  buyerId: number
  payerId: number
  items: { skuId: number; price: number }[]
  amount: number
  createTime: string
}

/** What somebody earns by one thing that was sold. Its state: `incomeState` in incomes.ts. */
export interface Income extends Stored {
  /** 0 is the platform. */
  userId: number
  sourceType: IncomeSource
  orderId: string
  skuId?: number
  goodsId?: number
  productName: string
  cateName: string
  image?: string
  /** Who uploaded or supplied it. */
  goodsLxuName: string
  payPrice: number
  price: number
  createTime: string
  settlesAt: number
  /** The withdrawal that asks for it, and whether that has been paid out. */
  withdrawalId?: number
  paidOut?: boolean
  refunded?: boolean
  /** Of goods that shops sell. */
  goods?: { scene: string; productPrice: number; payNum: number; smallGrossAmount: number }
}

/** Files by which somebody proves something: addresses and names, each joined by commas. */
export interface Papers {
  urls: string
  names: string
}

/** What somebody wants paid out. Its states and steps: withdrawing.ts. */
export interface WithdrawalRecord extends Stored {
  userId: number
  sourceType: IncomeSource
  price: number
  type: Withdrawal['withdrawalType']
  payee: Pick<Withdrawal, 'realName' | 'bankCode' | 'bankName'>
  mark: string
  createTime: string
  status: Extract<Withdrawal['status'], number>
  /** What it asks for; a refusal sets these free for the next one. */
  incomeIds: number[]
  invoice?: Papers
  voucher?: Papers
  settleTime?: string
  failMsg?: string
}

/** What happened to a withdrawal, and by whom. */
interface WithdrawalEntry extends Stored {
  withdrawalId: number
  createTime: string
  userId: number
  remark: string
}

/** A wish for an invoice of orders of materials. Its states and steps: invoicing.ts. */
export interface InvoiceRecord
  extends
    Stored,
    Pick<
      InvoiceApplication,
      'companyName' | 'taxNumber' | 'address' | 'phone' | 'bankName' | 'bankNo' | 'remark' | 'createTime' | 'reason'
    > {
  userId: number
  isCompany: boolean
  orderIds: number[]
  status: 1 | 2 | 3 | 4
  papers?: Papers
}

/** What is to be paid by scanning a code. */
export interface Payment extends Stored {
  userId: number
  kind: 'recharge' | 'play'
  price: number
  paid: boolean
  refused?: boolean
}

export const collections = {
  wallets: collection<Wallet>(),
  bills: collection<Bill>(),
  payments: collection<Payment>(800_001),
  payers: collection<Payer>(),
  materialOrders: collection<MaterialSale>(),
  incomes: collection<Income>(),
  withdrawals: collection<WithdrawalRecord>(),
  withdrawalEntries: collection<WithdrawalEntry>(),
  invoices: collection<InvoiceRecord>(),
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
