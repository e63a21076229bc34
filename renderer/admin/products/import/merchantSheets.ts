import { read, SSF, utils, type WorkSheet } from '@e965/xlsx'
import type { Cell } from './cellTexts'
import type { MerchantSheet } from './headings'
import { sheetsOnly } from './sheetsOnly'

/** No list of products has more columns; one stray cell at a sheet's far edge would fill the memory. */
const widest = 256

/**
 * The sheets of a workbook, .xls or .xlsx, in their order, with nothing that is hidden in them: factories hide their costs
 * and last year's prices.
 */
export async function sheetsOf(bytes: ArrayBuffer): Promise<MerchantSheet[]> {
  const options = { dense: true, cellFormula: false, cellHTML: false, cellText: false, cellNF: true, cellStyles: true }
  const text = textIn(bytes)
  const workbook =
    text === undefined ? read(await sheetsOnly(bytes), options) : read(text, { ...options, type: 'string' })
  return workbook.SheetNames.filter((_, place) => !workbook.Workbook?.Sheets?.[place]?.Hidden).map((name) =>
    sheetOf(name, workbook.Sheets[name]!),
  )
}

/** Stock-keeping programs write tables as plain text or HTML, often in the country's own encoding, and call them .xls. */
function textIn(bytes: ArrayBuffer) {
  if (new Uint8Array(bytes, 0, Math.min(bytes.byteLength, 4096)).includes(0)) return undefined
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    return new TextDecoder('gb18030').decode(bytes)
  }
}

function sheetOf(name: string, sheet: WorkSheet): MerchantSheet {
  if (!sheet['!ref']) return { name, first: 0, rows: [], merges: [] }
  const { s, e } = utils.decode_range(sheet['!ref'])
  const data = sheet['!data'] ?? []
  const isHidden = (row: number) => sheet['!rows']?.[row]?.hidden
  const columns = Array.from({ length: Math.min(e.c - s.c + 1, widest) }, (_, place) => s.c + place).filter(
    (column) => !sheet['!cols']?.[column]?.hidden,
  )
  const rows = Array.from({ length: Math.min(e.r + 1, data.length) - s.r }, (_, place) => {
    const cells = isHidden(s.r + place) ? undefined : data[s.r + place]
    return cells ? columns.map((column) => valueOf(cells[column])) : []
  })

  const merges = (sheet['!merges'] ?? []).flatMap((merge) => {
    const left = columns.findIndex((column) => column >= merge.s.c)
    const right = columns.findLastIndex((column) => column <= merge.e.c)
    let top = merge.s.r
    while (top <= merge.e.r && isHidden(top)) top++
    if (left < 0 || left > right || top > merge.e.r) return []
    // What of a joined cell isn't hidden shows its text.
    const value = valueOf(data[merge.s.r]?.[merge.s.c])
    if (value !== '' && rows[top - s.r]) rows[top - s.r]![left] = value
    return [{ s: { r: top, c: left }, e: { r: merge.e.r, c: right } }]
  })
  return { name, first: s.r, rows, merges }
}

/** `0"mm"` and `"MY-"0000`: what is no number in a cell may stand in its format alone. */
const worded = /^(?=.*\p{L}|00)(?:"[^"]*")?[#,]*0[0.]*(?:"[^"]*")?$/u

function valueOf(cell?: { t: string; v?: string | number | boolean | Date; z?: string | number }): Cell {
  if (!cell || cell.t === 'e' || cell.t === 'z') return ''
  // A picture within the cell reads as the formula that shows it.
  if (cell.t !== 'n') return String(cell.v ?? '').replace(/^=\S*DISPIMG\(.*/, '')
  const value = cell.v as number
  const format = String(cell.z ?? '')
  // What is shown as a date would read as the number of a day. "7-10" becomes one when somebody types it.
  if (SSF.is_date(format)) return String(SSF.format(format, value))
  if (!worded.test(format)) return value
  const shown = String(SSF.format(format, value))
  return Number(shown.replace(/[^\d.]/g, '')) === value ? shown : value
}
