import { type Cell, formatValue, type Sheet, toHtml } from 'hucre'
import { cleanHtml } from '@/components/html/cleanHtml'

/** The rows and columns that hold anything: pictures may lie beside the filled cells. */
export function sizeOf({ rows, images = [] }: Sheet) {
  const after = (place: 'row' | 'col') => images.map(({ anchor }) => anchor.from[place] + 1)
  return { height: Math.max(rows.length, ...after('row')), width: Math.max(rows[0]?.length ?? 0, ...after('col')) }
}

/** Draws some rows of a sheet. A merged cell ends with them and begins anew in the next ones. */
export function drawRows(sheet: Sheet, width: number, from: number, to: number) {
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
    .filter(({ startRow, endRow, startCol }) => startRow < to && endRow >= from && startCol < width)
    .map(({ startRow, startCol, endRow, endCol }) => ({
      startRow: Math.max(startRow, from) - from,
      startCol,
      endRow: Math.min(endRow, to - 1) - from,
      endCol: Math.min(endCol, width - 1),
    }))

  const drawn = document.createElement('template')
  drawn.innerHTML = cleanHtml(toHtml({ name: '', rows, cells, merges }, { styles: true, classes: false }))
  const lines = [...drawn.content.querySelectorAll('tr')]
  const places = placesOf(lines)
  for (const { data, type, anchor, width, height } of sheet.images ?? []) {
    const place = places.get(`${anchor.from.row - from},${anchor.from.col}`)
    if (!place) continue
    const picture = new Image(width, height)
    const content = new Blob([new Uint8Array(data)], { type: `image/${type === 'svg' ? 'svg+xml' : type}` })
    picture.addEventListener('load', () => URL.revokeObjectURL(picture.src), { once: true })
    picture.src = URL.createObjectURL(content)
    place.append(picture)
  }
  return lines
}

/** The cells by "row,column", merged ones under each place that they cover. */
function placesOf(lines: HTMLTableRowElement[]) {
  const places = new Map<string, HTMLTableCellElement>()
  lines.forEach((line, row) => {
    let column = 0
    for (const cell of line.cells) {
      while (places.has(`${row},${column}`)) column++
      for (let r = 0; r < cell.rowSpan; r++) {
        for (let c = 0; c < cell.colSpan; c++) places.set(`${row + r},${column + c}`, cell)
      }
      column += cell.colSpan
    }
  })
  return places
}
