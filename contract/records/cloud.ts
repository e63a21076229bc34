/** What a finished cloud session took. */
export interface SessionBill {
  /** Playing time, worded by the service. */
  uesTime: string
  /** In yuan. */
  costMoney: number
}
