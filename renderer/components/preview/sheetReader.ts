import { type Cell, formatValue, readXlsx, type Sheet, toHtml } from 'hucre'

/**
 * Reads a workbook in a worker, since large ones take seconds. The window gets what it shows of them: `drawSheets.ts` asks.
 */
export type Question = { file: Blob } | { sheet: number; part: number }

export interface SheetFacts {
  name: string
  /** Widths in digits. */
  columns: { width: number; hidden?: boolean }[]
  parts: SheetPart[]
  pictures: { content: Blob; row: number; column: number; width?: number; height?: number }[]
}

/** Rows that are drawn together, up to the one before `to`, and how many columns they fill. */
interface SheetPart {
  from: number
  to: number
  width: number
}

let sheets: { sheet: Sheet; parts: SheetPart[] }[] = []

async function open(file: Blob): Promise<SheetFacts[]> {
  // A sheet is held as a full rectangle: one stray cell in its last corner would fill the memory.
  const workbook = await readXlsx(await file.arrayBuffer(), { readStyles: true, range: 'A1:IV65536' })
  const shown = workbook.sheets.filter(({ hidden, veryHidden }) => !hidden && !veryHidden)
  sheets = shown.map((sheet) => ({ sheet, parts: partsOf(sheet) }))
  return sheets.map(({ sheet, parts }) => ({
    name: sheet.name,
    columns: Array.from({ length: sizeOf(sheet).width }, (_, column) => ({
      width: widthFor(sheet, column),
      hidden: sheet.columns?.[column]?.hidden,
    })),
    parts,
    pictures: (sheet.images ?? []).map(({ data, type, anchor, width, height }) => ({
      content: new Blob([new Uint8Array(data)], { type: `image/${type === 'svg' ? 'svg+xml' : type}` }),
      row: anchor.from.row,
      column: anchor.from.col,
      width,
      height,
    })),
  }))
}

const isNumber = (value: unknown): value is number | Date => typeof value === 'number' || value instanceof Date
const formatOf = ({ cells }: Sheet, row: number, column: number) => cells?.get(`${row},${column}`)?.style?.numFmt

/** The width that the file gives a column, or else the room that its texts want, within reason. */
function widthFor(sheet: Sheet, column: number) {
  const { rows, merges = [], columns } = sheet
  const given = columns?.[column]?.width
  // A merged cell has more room than its own column.
  const merged = new Set(merges.filter(({ startCol }) => startCol === column).map(({ startRow }) => startRow))
  let width = given ?? 9
  rows.forEach((row, index) => {
    const value = row[column]
    if (merged.has(index)) return
    // A number that is broken in two reads as two.
    if (isNumber(value)) width = Math.max(width, lengthOf(value, formatOf(sheet, index, column)) + 1)
    else if (given === undefined && typeof value === 'string') {
      for (const line of value.split('\n')) width = Math.max(width, lengthIn(line) + 1)
    }
  })
  return Math.min(width, Math.max(given ?? 0, 51))
}

/** Chinese letters are twice as wide. */
const lengthIn = (line: string) => line.replace(/[^\0-ÿ]/g, '00').length

const lengths = new Map<string, number>()
const longDate = new Date('2025-12-28T20:58:58Z')
/** How long a number or a date reads. Thousands of them share a format and a size. */
function lengthOf(value: number | Date, format?: string) {
  const isDate = value instanceof Date
  if (!format) return isDate ? 10 : String(value).length
  const key = `${isDate ? 'date' : String(Math.trunc(value)).length} ${format}`
  const known = lengths.get(key) ?? lengthIn(formatValue(isDate ? longDate : value, format))
  lengths.set(key, known)
  return known
}

/** The rows and columns that hold anything: pictures may lie beside the filled cells. */
function sizeOf({ rows, images = [] }: Sheet) {
  const after = (place: 'row' | 'col') => images.map(({ anchor }) => anchor.from[place] + 1)
  return { height: Math.max(rows.length, ...after('row')), width: Math.max(rows[0]?.length ?? 0, ...after('col')) }
}

/** How many columns each row fills. */
function filledIn(sheet: Sheet) {
  const { rows, cells, merges = [], images = [] } = sheet
  const { height, width } = sizeOf(sheet)
  const filled = Array.from({ length: height }, (_, row) =>
    rows[row] ? rows[row].findLastIndex((value) => (value ?? null) !== null) + 1 : 0,
  )
  const reach = (row: number, column: number) => {
    if (row < height) filled[row] = Math.max(filled[row]!, Math.min(column + 1, width))
  }
  for (const place of cells?.keys() ?? []) {
    const [row, column] = place.split(',').map(Number)
    reach(row!, column!)
  }
  for (const { startRow, endRow, endCol } of merges) {
    for (let row = startRow; row <= Math.min(endRow, height); row++) reach(row, endCol)
  }
  for (const { anchor } of images) reach(anchor.from.row, anchor.from.col)
  return { filled, least: Math.min(width, 10) }
}

/** What the window can draw at once without being felt to stop. */
const atOnce = { cells: 500, rows: 50 }

/** Divides a sheet into what is drawn at once. A single wide row must not make all others wide. */
function partsOf(sheet: Sheet) {
  const { filled, least } = filledIn(sheet)
  const parts: SheetPart[] = []
  filled.forEach((columns, row) => {
    const part = parts.at(-1)
    const width = Math.max(part?.width ?? least, columns)
    const rows = row + 1 - (part?.from ?? 0)
    if (part && rows <= atOnce.rows && width * rows <= atOnce.cells) Object.assign(part, { to: row + 1, width })
    else parts.push({ from: row, to: row + 1, width: Math.max(least, columns) })
  })
  return parts
}

/** Draws some rows of a sheet. A merged cell ends with them and begins anew in those that follow. */
function draw(sheet: Sheet, { from, to, width }: SheetPart) {
  const cells = new Map<string, Cell>()
  const rows = Array.from({ length: to - from }, (_, line) =>
    Array.from({ length: width }, (_, column) => {
      const value = sheet.rows[from + line]?.[column] ?? null
      const cell = sheet.cells?.get(`${from + line},${column}`)
      if (cell || isNumber(value)) cells.set(`${line},${column}`, isNumber(value) ? atRight(value, cell) : cell!)
      const format = cell?.style?.numFmt
      return format && value !== null ? formatValue(value, format) : value
    }),
  )
  const merges = (sheet.merges ?? [])
    .filter(({ startRow, endRow }) => startRow < to && endRow >= from)
    .map(({ startRow, startCol, endRow, endCol }) => ({
      startRow: Math.max(startRow, from) - from,
      startCol,
      endRow: Math.min(endRow, to - 1) - from,
      endCol: Math.min(endCol, width - 1),
    }))
  return toHtml({ name: '', rows, cells, merges }, { styles: true, classes: false })
}

/** Where numbers stand unless the file says otherwise: their digits below one another. */
function atRight(value: number | Date, cell: Partial<Cell> = {}): Cell {
  const { alignment, ...style } = cell.style ?? {}
  const isPlaced = alignment?.horizontal && alignment.horizontal !== 'general'
  const placed = isPlaced ? alignment : { ...alignment, horizontal: 'right' as const }
  return { value, type: 'number', ...cell, style: { ...style, alignment: placed } }
}

addEventListener('message', async ({ data, ports: [port] }: MessageEvent<Question>) => {
  const asked = 'file' in data ? undefined : sheets[data.sheet]
  const answer =
    'file' in data ? await open(data.file).catch(() => undefined) : draw(asked!.sheet, asked!.parts[data.part]!)
  port!.postMessage(answer, [])
})
