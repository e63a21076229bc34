import { read, SSF, utils, type WorkSheet } from '@e965/xlsx'
import type { Cell } from './cellTexts'
import type { MerchantSheet } from './sheetTable'

/** No list of products has more columns; one stray cell at a sheet's far edge would fill the memory. */
const widest = 256

/** The sheets of a workbook, .xls or .xlsx, in their order. */
export function sheetsOf(bytes: ArrayBuffer): MerchantSheet[] {
  const options = { dense: true, cellFormula: false, cellHTML: false, cellText: false, cellNF: true }
  const text = textIn(bytes)
  const workbook = text === undefined ? read(bytes, options) : read(text, { ...options, type: 'string' })
  return workbook.SheetNames.map((name) => sheetOf(name, workbook.Sheets[name]!))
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
  const merges = sheet['!merges'] ?? []
  if (!sheet['!ref']) return { name, first: 0, left: 0, rows: [], merges }
  const { s, e } = utils.decode_range(sheet['!ref'])
  const data = sheet['!data'] ?? []
  const width = Math.min(e.c - s.c + 1, widest)
  const rows = Array.from({ length: Math.min(e.r + 1, data.length) - s.r }, (_, row) => {
    const cells = data[s.r + row]
    return cells ? Array.from({ length: width }, (_, column) => valueOf(cells[s.c + column])) : []
  })
  return { name, first: s.r, left: s.c, rows, merges }
}

function valueOf(cell?: { t: string; v?: string | number | boolean | Date; z?: string | number }): Cell {
  if (!cell || cell.t === 'e' || cell.t === 'z') return ''
  if (cell.t !== 'n') return String(cell.v ?? '')
  // What is shown as a date would read as the number of a day. "7-10" becomes one when somebody types it.
  const isDate = cell.z !== undefined && SSF.is_date(String(cell.z))
  return isDate ? String(SSF.format(cell.z!, cell.v)) : (cell.v as number)
}
