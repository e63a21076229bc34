/** A page of rows, as the platform's own services answer it. */
export interface Rows<Row> {
  list: Row[]
  total: number
}

/** The same, as the mall answers it. */
export interface MallRows<Row> {
  records: Row[]
  total: number
  /** Rows of a page, and which page it is. */
  size: number
  current: number
}
