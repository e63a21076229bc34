import { readXlsx, type Sheet } from 'hucre'
import { drawRows, sizeOf } from './sheetRows'

/** Draws a workbook: the tabs of its sheets, and the chosen one as a table. */
export async function draw(file: Blob, box: HTMLElement) {
  // A sheet is held as a full rectangle: one stray cell in its last corner would fill the memory.
  const { sheets } = await readXlsx(await file.arrayBuffer(), { readStyles: true, range: 'A1:IV65536' })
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
        drawSheet(sheet, place, box)
      })
      return button
    })
  tabs.append(...buttons)
  buttons[0]?.click()
}

/** Rows drawn at once: the next ones follow when the user has scrolled near them. */
const step = 200

function drawSheet(sheet: Sheet, place: HTMLElement, box: HTMLElement) {
  const table = document.createElement('table')
  const columns = document.createElement('colgroup')
  for (const { width, hidden } of sheet.columns ?? []) {
    const column = document.createElement('col')
    column.style.cssText = `width: ${width ? `${width}ch` : 'auto'}; visibility: ${hidden ? 'collapse' : 'visible'}`
    columns.append(column)
  }
  const body = document.createElement('tbody')
  const end = document.createElement('div')
  table.append(columns, body)
  place.replaceChildren(table, end)

  const { height, width } = sizeOf(sheet)
  let drawn = 0
  function drawOn() {
    const next = Math.min(drawn + step, height)
    body.append(...drawRows(sheet, width, drawn, next))
    drawn = next
    near.disconnect()
    if (drawn < height) near.observe(end)
  }
  const near = new IntersectionObserver(([end]) => end!.isIntersecting && drawOn(), { root: box, rootMargin: '1000px' })
  drawOn()
}
