import type { CellValue } from 'hucre/xlsx'
import { randomBytes } from 'node:crypto'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import { here } from '../http/addresses'
import { tame } from './names'
import { keep } from './receive'

/** Writes a table into a workbook and gives the address to fetch it from. The first row names the columns. */
export async function keepWorkbook(files: string, name: string, rows: (CellValue | undefined)[][]) {
  // Loading it takes longer than the services need to start.
  const { writeXlsx } = await import('hucre/xlsx')
  const cells = rows.map((row) => row.map((cell) => cell ?? null))
  const columns = rows[0]?.map(() => ({ autoWidth: true }))
  const bytes = await writeXlsx({ sheets: [{ name: 'Sheet1', rows: cells, columns, freezePane: { rows: 1 } }] })
  const key = `exports/${randomBytes(6).toString('hex')}/${tame(name)}.xlsx`
  await keep(Readable.from(Buffer.from(bytes)), join(files, key))
  return `${here}/files/${encodeURI(key)}`
}
