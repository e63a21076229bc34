import { type Cell, normalizeCellText } from './cellTexts'
import { detectHeaderRow, type SheetRows } from './recognition'

/** Cells joined into one, by the rows and columns that they reach over. */
export interface Merge {
  s: { r: number; c: number }
  e: { r: number; c: number }
}

export interface MerchantSheet extends SheetRows {
  name: string
  /** By rows and columns of the sheet. */
  merges: readonly Merge[]
  /** Column of the sheet that each row begins with. */
  left: number
}

/** The part of a sheet that lists products: named columns, and what stands below them. */
export interface SheetTable {
  /** Row of the sheet that names the columns, from 0. */
  header: number
  columns: string[]
  records: { index: number; cells: readonly Cell[] }[]
}

const isFilled = (cell: Cell) => normalizeCellText(cell) !== ''

export function tableOf(sheet: MerchantSheet): SheetTable {
  const { first, rows } = sheet
  const header = detectHeaderRow(sheet)
  const headings = rows[header - first] ?? []
  const below = spread(sheet, header).filter((cells) => cells.some(isFilled))
  // Sheets reach as far as somebody once drew a border.
  const width = Math.max(0, ...[headings, ...below.slice(0, 1000)].map((cells) => cells.findLastIndex(isFilled) + 1))
  return {
    header,
    columns: below.length ? namesOf(headings, width) : [],
    // Blank rows aren't counted.
    records: below.map((cells, place) => ({ index: header + 2 + place, cells })),
  }
}

/** Gives every column a name of its own. */
function namesOf(headings: readonly Cell[], width: number) {
  const names = new Set<string>()
  for (let place = 0; place < width; place++) {
    const heading = String(headings[place] ?? '')
    const wished = heading.trim() ? heading : `第${place + 1}列`
    let name = wished
    for (let count = 2; names.has(name); count++) name = `${wished}_${count}`
    names.add(name)
  }
  return [...names]
}

/**
 * The rows below the header, where a cell that was merged over several rows counts for each of them. Rows that have nothing
 * of their own only make room, for a picture mostly.
 */
function spread({ first, left, rows, merges }: MerchantSheet, header: number) {
  const below = rows.slice(header - first + 1)
  const isOwn = below.map((cells) => cells.some(isFilled))
  for (const { s, e } of merges) {
    const from = s.r - header - 1
    const value = below[from]?.[s.c - left]
    if (from < 0 || e.r === s.r || !isFilled(value)) continue
    for (let row = from + 1; row <= Math.min(e.r - header - 1, below.length - 1); row++) {
      if (isOwn[row]) below[row] = (below[row] ?? []).with(s.c - left, value)
    }
  }
  return below
}
