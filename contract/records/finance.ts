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
