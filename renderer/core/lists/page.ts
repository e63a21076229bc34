import { reactive } from 'vue'
import { sourcesOf } from '@/core/inquiry'
import { type ApiResponse, isSuccess, refusalOf } from '@/core/response'

/** The rows of one page, and how many rows there are in all, where the service tells it. */
export interface Page<Row> {
  rows: Row[]
  total?: number
}

/** A page as a list shows it, with the number of the question that it answers. */
export interface AnsweringPage<Row> extends Page<Row> {
  to: number
  /** Rows that have moved up into the pages before while those were shown. */
  missed?: Row[]
}

type Rows<Row> = Row[] | { list?: Row[] | null; total?: number } | { records?: Row[] | null; total?: number }

/** The shapes in which the services answer with a page of rows. */
export interface PageAnswer<Row> {
  /** Only answers that a screen puts together have none. */
  code?: number
  data?: Rows<Row> | null
  result?: Rows<Row> | null
  total?: number
}

/** Reads a page and notes whose answer its rows are, whatever had to be waited for before. */
export async function readPage<Row>(answer: Promise<PageAnswer<Row> | undefined>, operations: Set<unknown>) {
  const given = await answer
  for (const operation of sourcesOf(given)) operations.add(operation)
  return toPage(given)
}

/** A refused call is a failure for a list, not an empty page; an answer without rows is one. */
export function toPage<Row>(answer: PageAnswer<Row> | undefined): Page<Row> {
  if (!answer || (answer.code !== undefined && !isSuccess(answer as ApiResponse))) throw refusalOf(answer)
  // Without any rows, some services leave out where they would stand.
  const body = answer.data ?? answer.result ?? []
  if (Array.isArray(body)) return { rows: live(body), total: answer.total }
  const rows = 'list' in body ? body.list : 'records' in body ? body.records : undefined
  return { rows: live(rows ?? []), total: body.total }
}

/** A switch, a number or a mark that is bound to a row changes it, and the row is drawn anew. */
const live = <Row>(rows: Row[]) => rows.map((row) => (row && typeof row === 'object' ? (reactive(row) as Row) : row))
