import type { TableColumnCtx } from 'element-plus'

/** A column of a table. Whatever the kit's column knows may stand here as well. */
export interface Column<Row> extends Partial<Omit<TableColumnCtx<Row & object>, 'prop' | 'formatter'>> {
  prop?: keyof Row & string
  /** Turns a row into the text of its cell. */
  formatter?: (row: Row) => string
  /** Name of the slot that draws the cell; it receives `row`. */
  slot?: string
  /** One line, cut where it is too long; the whole value shows above it. */
  showTooltip?: boolean
}
