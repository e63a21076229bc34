/** What users earn: 11 from goods that shops sell, 21 from materials of the libraries. */
export type IncomeSource = 11 | 21

/** Income from something that was sold, a row each. Amounts are in yuan. */
export interface IncomeRow {
  id: number
  image?: string
  productName: string
  /** Names of its categories, joined by commas. */
  cateName?: string
  createTime: string
  /** The order. */
  linkId: string
  /** Who uploaded it. */
  goodsLxuName?: string
  /** What the buyer paid, and what is earned by it. */
  payPrice: number | string
  price: number | string
  goodsId?: string
  skuId?: string
  /** The withdrawal that it belongs to, and how far that is. */
  withdrawalNo?: string
  status?: number
}

/** An order of materials, as the buyer sees it. */
export interface MaterialOrder {
  orderId: string
  /** Names it where its items are asked for. */
  outTradeNo: string
  image?: string
  productName: string
  cateName?: string
  createTime: string
  payPrice: number | string
}

export interface MaterialOrderItem {
  image?: string
  goodsName: string
  unitPrice: number | string
  goodsId: string
  categoryName?: string
  /** Number within the order. */
  sn: string
  flowPrice: number | string
}

/** What somebody earns by goods, for each state of that income. */
export interface IncomeTotals {
  onWayBrokerage: number | string
  settleBrokerage: number | string
  withdrawalBrokerage: number | string
  drawbackMoney: number | string
}

/** Income from goods that a customer has ordered. */
export interface IncomeDetailRow {
  id: number
  /** The order. */
  linkId: string
  /** How the customer came to it. */
  scene?: string
  userAddress?: string
  createTime: string
  productPrice?: number | string
  payNum?: number
  /** What the shop has left of the price. */
  smallGrossAmount?: number | string
  /** What is earned. */
  price: number | string
}
