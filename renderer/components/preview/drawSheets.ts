import { cleanHtml } from '@/components/html/cleanHtml'
import { openWorker } from '@/core/openWorker'
import type { Question, SheetFacts } from './sheetReader'

/** Draws a workbook: the tabs of its sheets, and the chosen one as a table. */
export async function draw(file: Blob, box: HTMLElement, gone: AbortSignal) {
  const reader = new Worker(new URL('./sheetReader.ts', import.meta.url), { type: 'module' })
  const ask = openWorker<Question>(reader, gone)
  const sheets = await ask<SheetFacts[] | undefined>({ file })
  if (!sheets) throw new Error('No workbook')
  const tabs = document.createElement('nav')
  const place = document.createElement('div')
  box.append(tabs, place)

  const buttons = sheets.map((sheet, index) => {
    const button = document.createElement('button')
    button.textContent = sheet.name
    button.addEventListener('click', () => {
      for (const other of buttons) other.ariaSelected = String(other === button)
      drawSheet(sheet, (part) => ask<string>({ sheet: index, part }), place, box)
    })
    return button
  })
  tabs.append(...buttons)
  buttons[0]?.click()
}

/** In pixels. Rows of several lines are higher. */
const rowHeight = 29

/**
 * Draws a sheet in parts, each a table of its own: those near what the user sees. The others only keep their place, since
 * the window is slow with thousands of rows.
 */
function drawSheet(sheet: SheetFacts, read: (part: number) => Promise<string>, place: HTMLElement, box: HTMLElement) {
  const columns = sheet.columns.map(({ width, hidden }) => {
    const column = document.createElement('col')
    column.style.cssText = `width: calc(${width}ch + 2 * var(--space-2)); visibility: ${hidden ? 'collapse' : 'visible'}`
    return column
  })

  const places = new Map<Element, number>()
  async function fill(part: HTMLElement) {
    const place = places.get(part)!
    const { from, width } = sheet.parts[place]!
    const drawn = document.createElement('template')
    const content = await read(place).catch(() => undefined)
    // The preview may be closed by then.
    if (!content || !part.isConnected) return
    drawn.innerHTML = cleanHtml(content)
    const table = drawn.content.querySelector('table')!
    drawPictures(sheet, from, [...table.rows])
    table.prepend(...columns.slice(0, width).map((column) => column.cloneNode()))
    part.replaceChildren(table)
    part.style.height = ''
  }
  function look({ target, isIntersecting, boundingClientRect }: IntersectionObserverEntry) {
    const part = target as HTMLElement
    if (isIntersecting && !part.firstChild) void fill(part)
    if (isIntersecting || !part.firstChild) return
    part.style.height = `${boundingClientRect.height}px`
    part.replaceChildren()
  }
  // However far the user has scrolled to the side.
  const near = new IntersectionObserver((parts) => parts.forEach(look), { root: box, rootMargin: '1000px 1000000px' })

  const parts = sheet.parts.map(({ from, to }, index) => {
    const part = document.createElement('div')
    part.style.height = `${(to - from) * rowHeight}px`
    places.set(part, index)
    near.observe(part)
    return part
  })
  place.replaceChildren(...parts)
}

function drawPictures({ pictures }: SheetFacts, from: number, lines: HTMLTableRowElement[]) {
  const near = pictures.filter(({ row }) => row >= from && row < from + lines.length)
  const places = near.length ? placesOf(lines) : undefined
  for (const { content, row, column, width, height } of near) {
    const picture = new Image(width, height)
    picture.addEventListener('load', () => URL.revokeObjectURL(picture.src), { once: true })
    picture.src = URL.createObjectURL(content)
    places!.get(`${row - from},${column}`)?.append(picture)
  }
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
