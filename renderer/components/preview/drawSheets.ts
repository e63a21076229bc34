import { cleanHtml } from '@/components/html/cleanHtml'
import type { DrawnRows, Question, SheetFacts } from './sheetReader'

/** Draws a workbook: the tabs of its sheets, and the chosen one as a table. */
export async function draw(file: Blob, box: HTMLElement, gone: AbortSignal) {
  const ask = openReader(gone)
  const sheets = await ask<SheetFacts[]>({ file })
  const tabs = document.createElement('nav')
  const place = document.createElement('div')
  box.append(tabs, place)

  const buttons = sheets.map((sheet, index) => {
    const button = document.createElement('button')
    button.textContent = sheet.name
    button.addEventListener('click', () => {
      for (const other of buttons) other.ariaSelected = String(other === button)
      drawSheet(sheet, (from) => ask<DrawnRows>({ sheet: index, from }), place, box)
    })
    return button
  })
  tabs.append(...buttons)
  buttons[0]?.click()
}

/** Lives as long as the preview. */
function openReader(gone: AbortSignal) {
  const reader = new Worker(new URL('./sheetReader.ts', import.meta.url), { type: 'module' })
  gone.addEventListener('abort', () => reader.terminate())
  return <Answer>(question: Question) =>
    new Promise<Answer>((resolve, reject) => {
      const { port1, port2 } = new MessageChannel()
      port1.addEventListener('message', ({ data }) => {
        port1.close()
        if (data) resolve(data as Answer)
        else reject(new Error('No workbook'))
      })
      port1.start()
      reader.addEventListener('error', reject, { once: true })
      reader.postMessage(question, [port2])
    })
}

/**
 * Draws a sheet in parts, each a table of its own: the next one follows when the user has scrolled near it, and those
 * far away only keep their place, since the window is slow with thousands of rows.
 */
function drawSheet(
  sheet: SheetFacts,
  read: (from: number) => Promise<DrawnRows>,
  place: HTMLElement,
  box: HTMLElement,
) {
  const columns = sheet.columns.map(({ width, hidden }) => {
    const column = document.createElement('col')
    column.style.cssText = `width: calc(${width}ch + 2 * var(--space-2)); visibility: ${hidden ? 'collapse' : 'visible'}`
    return column
  })

  const begins = new WeakMap<Element, number>()
  function begin(from: number) {
    const part = document.createElement('div')
    begins.set(part, from)
    place.append(part)
    near.observe(part)
  }
  async function fill(part: HTMLElement) {
    const from = begins.get(part)!
    const { html, to, width } = await read(from)
    if (!part.isConnected) return
    const drawn = document.createElement('template')
    drawn.innerHTML = cleanHtml(html)
    const table = drawn.content.querySelector('table')!
    drawPictures(sheet, from, [...table.rows])
    table.prepend(...columns.slice(0, width).map((column) => column.cloneNode()))
    part.replaceChildren(table)
    part.style.height = ''
    if (part === place.lastChild && to < sheet.height) begin(to)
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

  place.replaceChildren()
  begin(0)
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
