import { formatValue, readXlsx, toHtml, type Sheet } from 'hucre'
import { cleanHtml } from '@/components/html/cleanHtml'

/** Draws a workbook: the tabs of its sheets, and the chosen one as a table. */
export async function draw(file: Blob, box: HTMLElement) {
  const { sheets } = await readXlsx(new Uint8Array(await file.arrayBuffer()), { readStyles: true })
  const tabs = document.createElement('nav')
  const place = document.createElement('div')
  box.append(tabs, place)

  const buttons = sheets
    .filter(({ hidden, veryHidden }) => !hidden && !veryHidden)
    .map((sheet) => {
      const button = document.createElement('button')
      button.textContent = sheet.name
      button.addEventListener('click', () => {
        for (const other of buttons) other.ariaSelected = String(other === button)
        drawSheet(sheet, place)
      })
      return button
    })
  tabs.append(...buttons)
  buttons[0]?.click()
}

function drawSheet(sheet: Sheet, place: HTMLElement) {
  place.innerHTML = cleanHtml(toHtml(withFormats(sheet), { styles: true, classes: false }))
  const columns = document.createElement('colgroup')
  for (const { width, hidden } of sheet.columns ?? []) {
    const column = document.createElement('col')
    column.style.cssText = `width: ${width ? `${width}ch` : 'auto'}; visibility: ${hidden ? 'collapse' : 'visible'}`
    columns.append(column)
  }
  place.querySelector('table')?.prepend(columns)
  const cells = cellsOf(place)
  for (const { data, type, anchor, width, height } of sheet.images ?? []) {
    const picture = new Image(width, height)
    picture.src = URL.createObjectURL(
      new Blob([new Uint8Array(data)], { type: `image/${type === 'svg' ? 'svg+xml' : type}` }),
    )
    cells.get(`${anchor.from.row},${anchor.from.col}`)?.append(picture)
  }
}

/** Numbers and dates as the sheet writes them. */
function withFormats(sheet: Sheet): Sheet {
  const rows = sheet.rows.map((row, r) =>
    row.map((value, c) => {
      const format = sheet.cells?.get(`${r},${c}`)?.style?.numFmt
      return format && value !== null ? formatValue(value, format) : value
    }),
  )
  return { ...sheet, rows }
}

/** The table's cells by "row,column"; one that spans several is found under its first. */
function cellsOf(place: HTMLElement) {
  const cells = new Map<string, HTMLTableCellElement>()
  const taken = new Set<string>()
  place.querySelectorAll('tr').forEach((line, row) => {
    let column = 0
    for (const cell of line.cells) {
      while (taken.has(`${row},${column}`)) column++
      cells.set(`${row},${column}`, cell)
      for (let r = 0; r < cell.rowSpan; r++) {
        for (let c = 0; c < cell.colSpan; c++) taken.add(`${row + r},${column + c}`)
      }
      column += cell.colSpan
    }
  })
  return cells
}
