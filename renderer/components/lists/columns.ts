/** A column of a table. */
export interface Column<Row> {
  prop?: keyof Row & string
  /** Heads the column, in several lines where it has some. */
  label?: string
  /** In pixels. Columns without a width share what is left, none getting less than `minWidth`. */
  width?: number | string
  minWidth?: number | string
  align?: 'left' | 'center' | 'right'
  /** Stays at its edge while the others scroll. */
  fixed?: boolean | 'left' | 'right'
  /** A click on the heading sorts the rows that are shown. */
  sortable?: boolean
  /** The row's number, a box to tick it, or an arrow that opens what the slot draws below the row. */
  type?: 'index' | 'selection' | 'expand'
  /** Turns a row into the text of its cell. */
  formatter?: (row: Row) => string
  /** Name of the slot that draws the cell; it receives `row`. */
  slot?: string
  /** One line, cut where it is too long; the whole value shows above it. */
  showTooltip?: boolean
}

export const textOf = <Row>(row: Row, { prop, formatter }: Column<Row>) => formatter?.(row) ?? (prop && row[prop]) ?? ''
/** Such a text would push what stands beside it out of sight. */
export const isLong = <Row>(row: Row, column: Column<Row>) => String(textOf(row, column)).length > 300

/** A column with what its cells say of their place: texts, since thousands of cells take them over. */
export interface Placed<Row> {
  column: Column<Row>
  style: string
  class: string
}

const pixels = (value: number | string) => parseFloat(String(value))
const sum = (widths: number[]) => widths.reduce((sum, width) => sum + width, 0)

/** Lays the columns down once for all rows, those that stay at an edge first and last. */
export function laidDown<Row>(columns: Column<Row>[]) {
  const left = columns.filter(({ fixed }) => fixed && fixed !== 'right')
  const right = columns.filter(({ fixed }) => fixed === 'right')
  const ordered = [...left, ...columns.filter(({ fixed }) => !fixed), ...right]
  const least = ordered.map(({ width, minWidth = 80 }) => pixels(width ?? minWidth))

  const placed = ordered.map((column, index): Placed<Row> => {
    const align = `text-align: ${column.align ?? 'center'}`
    const fromRight = ordered.length - 1 - index
    if (index < left.length) {
      const isInner = index === left.length - 1
      return {
        column,
        style: `${align}; left: ${sum(least.slice(0, index))}px`,
        class: isInner ? 'left inner' : 'left',
      }
    }
    if (fromRight < right.length) {
      const isInner = fromRight === right.length - 1
      const style = `${align}; right: ${sum(least.slice(index + 1))}px`
      return { column, style, class: isInner ? 'right inner' : 'right' }
    }
    return { column, style: align, class: '' }
  })
  const tracks = ordered.map(({ width, fixed }, index) =>
    width || fixed ? `${least[index]}px` : `minmax(${least[index]}px, 1fr)`,
  )
  return { placed, style: { '--tracks': tracks.join(' '), '--least': `${sum(least)}px` } }
}
