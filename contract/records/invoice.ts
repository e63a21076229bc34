/** A buyer's wish for an invoice of what they have ordered. Amounts are in yuan. */
export interface InvoiceApplication {
  id: number
  serialNo: string
  /** 1: for a company, otherwise for a person. */
  invoiceHeader: number | string | null
  companyName?: string
  taxNumber?: string
  address?: string
  phone?: string
  bankName?: string
  bankNo?: string
  amount: number | string
  /** 1 waits for the audit, 2 approved and to be written, 3 refused, 4 done. */
  status: number | string
  /** Why it was refused. */
  reason?: string
  /** Files: addresses and names, joined by commas in the same order. */
  invoiceUrl?: string
  invoiceName?: string
  /** What the buyer adds. */
  remark?: string
  createTime: string
}

/** An order that an invoice covers. */
export interface InvoiceOrder {
  orderId: string
  payPrice: number | string
  payTime: string
  /** -2 money given back, -1 to be given back, 0 to be sent, 1 on its way, 2 received, 3 to be judged. */
  status: number | string
}
