/** The rows of one page, and how many rows there are in all, where the service tells it. */
export interface Page<Row> {
  rows: Row[]
  total?: number
}

type Rows<Row> = Row[] | { list?: Row[] | null; total?: number } | { records?: Row[] | null; total?: number }

/** The shapes in which the services answer with a page of rows. */
export interface PageAnswer<Row> {
  data?: Rows<Row> | null
  result?: Rows<Row> | null
  total?: number
}

/** A refused call ends without a value: for a list that is a failure, not an empty page. */
export function toPage<Row>(answer: PageAnswer<Row> | undefined): Page<Row> {
  const body = answer?.data ?? answer?.result
  if (!body) throw new Error('The service gave no rows')
  if (Array.isArray(body)) return { rows: body, total: answer?.total }
  return { rows: ('list' in body ? body.list : 'records' in body ? body.records : undefined) ?? [], total: body.total }
}
