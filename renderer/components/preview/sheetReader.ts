import { type Cell, formatValue, readXlsx, type Sheet, toHtml } from 'hucre'

/**
 * Reads a workbook in a worker, since large ones take seconds. The window gets what it shows of them: `openReader` in
 * `drawSheets.ts` asks, each question with a port for its answer.
 */
export type Question = { file: Blob } | { sheet: number; from: number }

export interface SheetFacts {
  name: string
  /** Widths in digits. */
  columns: { width: number; hidden?: boolean }[]
  height: number
  pictures: { content: Blob; row: number; column: number; width?: number; height?: number }[]
}

export interface DrawnRows {
  html: string
  /** The row after the last one drawn. */
  to: number
  /** How many columns there are. */
  width: number
}

let sheets: Sheet[] = []

async function open(file: Blob): Promise<SheetFacts[]> {
  // A sheet is held as a full rectangle: one stray cell in its last corner would fill the memory.
  const workbook = await readXlsx(await file.arrayBuffer(), { readStyles: true, range: 'A1:IV65536' })
  sheets = workbook.sheets.filter(({ hidden, veryHidden }) => !hidden && !veryHidden)
  return sheets.map((sheet) => ({
    name: sheet.name,
    columns: Array.from({ length: sizeOf(sheet).width }, (_, column) => {
      const { width = widthFor(sheet, column), hidden } = sheet.columns?.[column] ?? {}
      return { width, hidden }
    }),
    height: sizeOf(sheet).height,
    pictures: (sheet.images ?? []).map(({ data, type, anchor, width, height }) => ({
      content: new Blob([new Uint8Array(data)], { type: `image/${type === 'svg' ? 'svg+xml' : type}` }),
      row: anchor.from.row,
      column: anchor.from.col,
      width,
      height,
    })),
  }))
}

/** The room that the texts of a column want, within reason. A merged one has more than its own column. */
function widthFor({ rows, merges = [] }: Sheet, column: number) {
  const merged = new Set(merges.filter(({ startCol }) => startCol === column).map(({ startRow }) => startRow))
  let width = 8
  rows.forEach((row, index) => {
    const value = row[column]
    if (typeof value !== 'string' || merged.has(index)) return
    // Chinese letters are twice as wide.
    for (const line of value.split('\n')) width = Math.max(width, line.replace(/[^\0-ÿ]/g, '00').length)
  })
  return Math.min(width + 1, 50)
}

/** The rows and columns that hold anything: pictures may lie beside the filled cells. */
function sizeOf({ rows, images = [] }: Sheet) {
  const after = (place: 'row' | 'col') => images.map(({ anchor }) => anchor.from[place] + 1)
  return { height: Math.max(rows.length, ...after('row')), width: Math.max(rows[0]?.length ?? 0, ...after('col')) }
}

/** How many columns a row fills. */
function filledIn({ rows, cells, merges = [], images = [] }: Sheet, row: number, width: number) {
  const holds = (column: number) => (rows[row]?.[column] ?? null) !== null || cells?.has(`${row},${column}`)
  let filled = width
  while (filled && !holds(filled - 1)) filled--
  const merged = merges.filter(({ startRow, endRow }) => startRow <= row && endRow >= row)
  const pictured = images.filter(({ anchor }) => anchor.from.row === row)
  const ends = [...merged.map(({ endCol }) => endCol), ...pictured.map(({ anchor }) => anchor.from.col)]
  return Math.min(Math.max(filled, ...ends.map((column) => column + 1)), width)
}

/** What the window can draw at once without being felt to stop. */
const atOnce = { cells: 500, rows: 50 }

/** The rows that are drawn next, and how many columns they fill: a single wide row must not make all others wide. */
function nextRows(sheet: Sheet, from: number) {
  const size = sizeOf(sheet)
  let width = Math.min(size.width, 10)
  let to = from
  while (to < size.height && to - from < atOnce.rows) {
    const wider = Math.max(width, filledIn(sheet, to, size.width))
    if (to > from && wider * (to + 1 - from) > atOnce.cells) break
    width = wider
    to++
  }
  return { to, width }
}

/** Draws the next rows of a sheet. A merged cell ends with them and begins anew in those that follow. */
function draw(sheet: Sheet, from: number): DrawnRows {
  const { to, width } = nextRows(sheet, from)
  const cells = new Map<string, Cell>()
  const rows = Array.from({ length: to - from }, (_, line) =>
    Array.from({ length: width }, (_, column) => {
      const cell = sheet.cells?.get(`${from + line},${column}`)
      if (cell) cells.set(`${line},${column}`, cell)
      const value = sheet.rows[from + line]?.[column] ?? null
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
  return { html: toHtml({ name: '', rows, cells, merges }, { styles: true, classes: false }), to, width }
}

addEventListener('message', async ({ data, ports: [port] }: MessageEvent<Question>) => {
  const answer = 'file' in data ? await open(data.file).catch(() => undefined) : draw(sheets[data.sheet]!, data.from)
  port!.postMessage(answer, [])
})
