/** What a finished cloud session took. */
export interface SessionBill {
  /** Playing time, worded by the service. */
  uesTime: string
  /** In yuan. */
  costMoney: number
}

/** What renting a computer costs a user, in yuan, and what they may still use. */
export interface PayTime {
  hourMoney?: number | string
  /** One use, for consumers. */
  timeMoney: number
  /** Free uses that are left. */
  times: number
  /** Paid time that is left, in seconds. */
  playTime?: number
  interfaceId?: string
}

/** The user's own disk, which every rented computer shows. Both are empty without one; one may also last for ever. */
export interface CloudDisk {
  diskSize?: string
  diskValidityPeriod?: string
}

export interface DiskPurchase {
  /** In gigabytes; empty to keep the size. */
  diskSize: number | ''
  /** In days. */
  buyTime: number | ''
}

/** One use, to be paid with a phone. */
export interface PlayOrder {
  outTradeNo: string
  jsConfig: { codeUrl: string }
}

/** Tells that a rented computer plays: `type` 1 shows a project, 2 is a whole computer. */
export interface StreamStart {
  cid: string
  projectId: string
  projectCode: string
  projectName: string
  scene: 'pc'
  type: 1 | 2
  outTradeNo?: string
}

/** A rented computer's use that has been settled. */
export interface CostRecord {
  id: number
  outTradeNo: string
  cid: string
  startTime: string | number
  endTime: string | number
  playMinutes: number
  scene: string
  projectName?: string
  costMoney: number
}
