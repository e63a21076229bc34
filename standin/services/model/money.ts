import type { Stored } from '../store/collection'

/** The id is the user's, as with the disk. */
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
  createdAt: number
}

/** A rented stream: `type` 1 shows a scene, 2 a whole computer. */
export interface Stream extends Stored {
  userId: number
  cid: string
  type: 1 | 2
  scene: string
  projectName: string
  outTradeNo: string
  startTime: number
  endTime?: number
  costMoney?: number
}

export interface Disk extends Stored {
  gigabytes: number
  until: number
}
