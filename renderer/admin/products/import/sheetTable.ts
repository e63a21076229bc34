import { type Cell, normalizeCellText } from './cellTexts'
import { detectHeaderRow, headerRowScore, type SheetRows } from './recognition'

/** Cells joined into one, by the rows and columns that they reach over. */
interface Merge {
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
  const header = detectHeaderRow(sheet)
  const { headings, last } = headingsOf(sheet, header)
  const below = listed(spread(sheet, last).filter((cells) => cells.some(isFilled)))
  // Sheets reach as far as somebody once drew a border.
  const width = Math.max(0, ...[headings, ...below.slice(0, 1000)].map((cells) => cells.findLastIndex(isFilled) + 1))
  return {
    header,
    columns: below.length ? namesOf(headings, width) : [],
    // Blank rows aren't counted.
    records: below.map((cells, place) => ({ index: last + 2 + place, cells })),
  }
}

/** What heads the columns, and the last row that does: "长", "宽" and "高" may stand below "尺寸". */
function headingsOf(sheet: MerchantSheet, header: number) {
  const rowAt = (row: number) => sheet.rows[row - sheet.first] ?? []
  const upper = [header - 1, header].find((row) => goesOn(sheet, row, rowAt(row), rowAt(row + 1)))
  if (upper === undefined) return { headings: rowAt(header), last: header }
  const groups = [...rowAt(upper)]
  for (const { s, e } of sheet.merges) {
    if (s.r === upper) groups.fill(groups[s.c - sheet.left], s.c - sheet.left, e.c - sheet.left + 1)
  }
  const headings = rowAt(upper).map((heading, place) => {
    const lower = rowAt(upper + 1)[place]
    return isFilled(lower) ? normalizeCellText(`${groups[place] ?? ''} ${lower}`) : heading
  })
  return { headings, last: upper + 1 }
}

/** Whether the headings of a row go on in the next one: some reach down into it, or it only divides those over several columns. */
function goesOn({ left, merges }: MerchantSheet, row: number, cells: readonly Cell[], next: readonly Cell[]) {
  if (headerRowScore(cells) <= 0 || !next.some(isFilled)) return false
  const joined = merges.filter(({ s }) => s.r === row)
  const isDivided = (place: number) =>
    joined.some(({ s, e }) => s.c < e.c && s.c <= place + left && place + left <= e.c)
  return (
    joined.some(({ s, e }) => e.r === row + 1 && isFilled(cells[s.c - left])) ||
    (next.every((cell, place) => !isFilled(cell) || isDivided(place)) &&
      cells.some((cell, place) => isFilled(cell) && !isFilled(next[place])))
  )
}

const signature =
  /^(?:制[表单]|填[表报]|编制|审[核批]|复核|批准|经[办手]|日期|联系|电话|传真|地址|备注|说明|注)[^:：]{0,5}[:：]|^以上/

/** Without the lines that sign and explain the list below its last product: "制表：王工". */
function listed(rows: readonly (readonly Cell[])[]) {
  const isSignature = (cells: readonly Cell[]) =>
    signature.test(normalizeCellText(cells.find(isFilled)).replaceAll(' ', ''))
  const last = rows.findLastIndex((cells) => cells.filter(isFilled).length > 1 && !isSignature(cells))
  const end = rows.findIndex((cells, place) => place > last && isSignature(cells))
  return end < 0 ? rows : rows.slice(0, end)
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
