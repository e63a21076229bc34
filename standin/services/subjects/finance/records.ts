import type { Stored } from '../../store/collection'
import { collection, type Collections } from '../../store/declared'

/** The id is the user's. */
export interface Wallet extends Stored {
  balance: number
}

export interface Bill extends Stored {
  userId: number
  /** Spending, or a recharge. */
  type: 'pay_order' | 'pay_recharge'
  /** Of spending: 1 materials, 2 brand authorisations, 3 cloud computers. */
  transactionType?: 1 | 2 | 3
  number: number
  linkId: string
  add_time: string
  staffUserName: string
  staffPhone: string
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
}

declare module '../../world' {
  interface World extends Collections<typeof collections> {}
}
