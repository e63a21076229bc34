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
export type Question = { file: File } | { sheet: string } | { mapping: Mapping } | { from: number }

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
interface Preview {
  /** How many rows there are to ask for. */
  count: number
  /** Those of the workbook that are left out, since no name was found in them. */
  unnamed: number[]
}
export type Answer = { failure: 'read' | 'parse' } | { file: OpenedFile } | Preview | (Preview & { sheet: OpenedSheet })

let sheets: MerchantSheet[] = []
let table: SheetTable = { header: 0, columns: [], units: '', records: [] }
let rows: PreviewRow[] = []

const lot = 500

async function open(file: File): Promise<Answer> {
  const bytes = await file.arrayBuffer().catch(() => undefined)
  if (!bytes) return { failure: 'read' }
  sheets = await sheetsOf(bytes)
  return { file: { names: sheets.map(({ name }) => name), chosen: chooseSheet(sheets) } }
}

function show(name: string): Answer {
  table = tableOf(sheets.find((sheet) => sheet.name === name)!)
  const { header, columns } = table
  const mapping = autoMapColumns(columns)
  return { sheet: { header, columns, mapping }, ...preview(mapping) }
}

function preview(mapping: Mapping): Preview {
  const built = buildPreviewRows(table, mapping)
  rows = built.rows
  return { count: rows.length, unnamed: built.unnamed }
}

async function answerTo(question: Question): Promise<Answer | PreviewRow[]> {
  if ('file' in question) return open(question.file)
  if ('from' in question) return rows.slice(question.from, question.from + lot)
  return 'sheet' in question ? show(question.sheet) : preview(question.mapping)
}

addEventListener('message', async ({ data, ports: [port] }: MessageEvent<Question>) => {
  port!.postMessage(await answerTo(data).catch(() => ({ failure: 'parse' })), [])
})
