import type { Mapping } from './importFields'
import { sheetsOf } from './merchantSheets'
import { buildPreviewRows, type PreviewRow } from './previewRows'
import { autoMapColumns, chooseSheet } from './recognition'
import type { MerchantSheet } from './headings'
import { type SheetTable, tableOf } from './sheetTable'

/**
 * Holds a merchant's workbook in a worker, since reading thousands of rows takes seconds. The page asks by `useWorkbook`;
 * rows go there a few at a time, each lot being unpacked within a moment.
 */
export type Question = { file: File } | { sheet: string } | { mapping: Mapping }

interface OpenedFile {
  names: string[]
  /** The sheet that seems to list the products; empty when there is none. */
  chosen: string
}
export interface OpenedSheet {
  header: number
  columns: string[]
  mapping: Mapping
}
/** Ends the rows: those of the workbook that are left out, since no name was found in them. */
interface Preview {
  unnamed: number[]
}
export type Answer = { failure: 'read' | 'parse' } | { file: OpenedFile } | Preview | (Preview & { sheet: OpenedSheet })
export type Part = { rows: PreviewRow[] } | Answer

let sheets: MerchantSheet[] = []
let table: SheetTable = { header: 0, columns: [], units: '', records: [] }

const lot = 500

async function open(file: File): Promise<Answer> {
  const bytes = await file.arrayBuffer().catch(() => undefined)
  if (!bytes) return { failure: 'read' }
  sheets = await sheetsOf(bytes)
  return { file: { names: sheets.map(({ name }) => name), chosen: chooseSheet(sheets) } }
}

function show(name: string, tell: (part: Part) => void): Answer {
  table = tableOf(sheets.find((sheet) => sheet.name === name)!)
  const { header, columns } = table
  const mapping = autoMapColumns(columns)
  return { sheet: { header, columns, mapping }, ...preview(mapping, tell) }
}

function preview(mapping: Mapping, tell: (part: Part) => void): Preview {
  const { rows, unnamed } = buildPreviewRows(table, mapping)
  for (let from = 0; from < rows.length; from += lot) tell({ rows: rows.slice(from, from + lot) })
  return { unnamed }
}

addEventListener('message', async ({ data, ports: [port] }: MessageEvent<Question>) => {
  const tell = (part: Part) => port!.postMessage(part, [])
  try {
    if ('file' in data) tell(await open(data.file))
    else tell('sheet' in data ? show(data.sheet, tell) : preview(data.mapping, tell))
  } catch {
    tell({ failure: 'parse' })
  }
})
