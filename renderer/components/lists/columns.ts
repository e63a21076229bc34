/** A column of a table. */
export interface Column<Row> {
  prop?: keyof Row & string
  /** Heads the column, in several lines where it has some. */
  label?: string
  /** In pixels. Columns without a width share what is left, none getting less than `minWidth`. */
  width?: number | string
  minWidth?: number | string
  align?: 'left' | 'center' | 'right'
  /** Stays in sight at that edge while its own place is scrolled out of the window. */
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

/** Lays the columns down once for all rows. */
export function laidDown<Row>(columns: Column<Row>[]) {
  const least = columns.map(({ width, minWidth = 80 }) => pixels(width ?? minWidth))
  const sides = columns.map(({ fixed }) => (fixed === true ? 'left' : fixed || undefined))
  /** How far the columns of a stretch that stay at that edge reach into the table. */
  const covered = (side: 'left' | 'right', from = 0, to = columns.length) =>
    sum(least.slice(from, to).filter((_, index) => sides[from + index] === side))

  const placed = columns.map((column, index): Placed<Row> => {
    const align = `text-align: ${column.align ?? 'center'}`
    const side = sides[index]
    if (!side) return { column, style: align, class: '' }
    const [edge, inner] = side === 'left' ? [covered(side, 0, index), index + 1] : [covered(side, index + 1), index - 1]
    return { column, style: `${align}; ${side}: ${edge}px`, class: sides[inner] === side ? side : `${side} inner` }
  })
  const tracks = columns.map(({ width, fixed }, index) =>
    width || fixed ? `${least[index]!}px` : `minmax(${least[index]!}px, 1fr)`,
  )
  const style = {
    '--tracks': tracks.join(' '),
    '--least': `${sum(least)}px`,
    '--covered-left': `${covered('left')}px`,
    '--covered-right': `${covered('right')}px`,
  }
  return { placed, style }
}
