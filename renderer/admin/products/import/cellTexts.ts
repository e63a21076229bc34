/** What a cell of a workbook holds. */
export type Cell = string | number | null | undefined

export const normalizeCellText = (value: Cell) =>
  String(value ?? '')
    .replace(/[\u00A0\s]+/g, ' ')
    .trim()

export const isFilled = (value: Cell) => normalizeCellText(value) !== ''

/** Headings are compared without what merchants add to them: units in brackets, signs, spaces. */
export const normalizeHeader = (value: Cell) =>
  normalizeCellText(value)
    .toLowerCase()
    .replaceAll('m³', 'm3')
    .replace(/\(.*?\)/g, '')
    .replace(/（.*?）/g, '')
    .replace(/\[.*?\]/g, '')
    .replace(/【.*?】/g, '')
    .replace(/[:：,，\\/|_\-\s]/g, '')

/** The first number in a cell: "￥1,280.50元" is 1280.5. */
export function parseNumber(value: Cell, whole = false) {
  const number = typeof value === 'number' && Number.isFinite(value) ? value : numberIn(normalizeCellText(value))
  return number !== undefined && whole ? Math.round(number) : number
}

function numberIn(text: string) {
  const [found] = /-?\d+(?:\.\d+)?/.exec(text.replace(/[,，]/g, '')) ?? []
  return found === undefined ? undefined : Number(found)
}

/** Without the tail that sums in binary leave. */
export const formatNumber = (value: Cell) =>
  typeof value === 'number' && Number.isFinite(value) ? String(Number(value.toFixed(6))) : ''
