import { type Cell, normalizeCellText, normalizeHeader, parseNumber } from './cellTexts'
import {
  emptyMapping,
  type FieldKey,
  fieldSynonyms,
  headerHints,
  importFields,
  type Mapping,
  opposingWords,
  sharedColumnGroups,
} from './importFields'

/**
 * Finds in a merchant's workbook the sheet with the products, the row that heads their columns, and what each column
 * holds. The scores are weighed against one another: each alone means little.
 */
export interface SheetRows {
  /** Row of the sheet that `rows` begins with, from 0. */
  first: number
  /** Blank ones included. */
  rows: readonly (readonly Cell[])[]
}

export const fieldCandidates = (field: { key: FieldKey; label: string }) => [
  ...new Set([field.label, ...fieldSynonyms[field.key]].map(normalizeHeader).filter(Boolean)),
]
const fields = importFields.map((field) => ({ key: field.key, candidates: fieldCandidates(field) }))

const exact = 100
const match = 70

/** How alike a heading and the names of a field are: 100 is the same, less than 70 no match. */
export function headerSimilarity(heading: string, candidates: readonly string[]) {
  if (heading.length < 2 || !/[a-z\u4E00-\u9FA5]/i.test(heading)) return -1
  if (candidates.includes(heading)) return exact
  const scores = candidates.map((name) => {
    const isPart = heading.includes(name) || (name.includes(heading) && name.length - heading.length <= 6)
    return isPart ? Math.max(60, 85 - Math.abs(heading.length - name.length)) : -1
  })
  return Math.max(-1, ...scores)
}

/** Whether a text is what a column is called, and nothing else. */
export const isHeading = (heading: string) =>
  headerHints.includes(heading) || fields.some(({ candidates }) => candidates.includes(heading))

const textsOf = (row: readonly Cell[]) => row.map(normalizeCellText).filter(Boolean)

/** How much a row looks like headings. */
export function headerRowScore(row: readonly Cell[]) {
  const texts = textsOf(row)
  if (!texts.length) return -Infinity
  const found = new Set<FieldKey>()
  let score = 0
  let numeric = 0
  for (const text of texts) {
    const heading = normalizeHeader(text)
    if (!heading) continue
    const rated = fields.map(({ key, candidates }) => ({ key, score: headerSimilarity(heading, candidates) }))
    const best = rated.reduce((one, other) => (other.score > one.score ? other : one))
    if (best.score >= match) {
      score += best.score === exact ? 8 : 5
      found.add(best.key)
    }
    if (headerHints.some((hint) => heading.includes(hint))) score += 1
    if (parseNumber(text) !== undefined && heading.replace(/\d/g, '').length <= 2) numeric++
    if (text.length > 30) score -= 1
  }
  score += 6 * found.size
  if (texts.length >= 3) score += 2
  if (texts.length <= 1 && found.size <= 1) score -= 8
  if (numeric >= Math.ceil(texts.length / 2)) score -= 6
  return score
}

/** The row of the sheet, from 0, that heads the columns: titles and notes may stand above it. */
export function detectHeaderRow({ first, rows }: SheetRows) {
  const filled = rows
    .slice(0, 50)
    .map((row, place) => ({ row: first + place, score: headerRowScore(row) - 0.01 * place }))
    .filter(({ score }) => score > -Infinity)
  const [start] = filled
  if (!start) return first
  const best = filled.reduce((one, other) => (other.score > one.score ? other : one))
  return best.score > 0 ? best.row : start.row
}

function sheetScore(sheet: SheetRows) {
  const at = detectHeaderRow(sheet)
  const [header = [], ...following] = sheet.rows.slice(at - sheet.first, at - sheet.first + 6)
  const headings = header.map(normalizeHeader)
  const found = fields.filter(({ candidates }) =>
    headings.some((heading) => headerSimilarity(heading, candidates) >= match),
  )
  const filled = following.filter((row) => textsOf(row).length)
  return headerRowScore(header) + 12 * found.length + 2 * filled.length - 0.1 * at
}

/** The sheet to import, the first of equally good ones. */
export function chooseSheet(sheets: readonly (SheetRows & { name: string })[]) {
  const rated = sheets.map((sheet) => ({ name: sheet.name, score: sheetScore(sheet) }))
  return rated.length ? rated.reduce((one, other) => (other.score > one.score ? other : one)).name : ''
}

const mayShare = (one: FieldKey, other: FieldKey) =>
  sharedColumnGroups.some((group) => group.includes(one) && group.includes(other))

/** Of three sides, "深" and "厚" are the one that isn't named: in "宽*深*高", else in the columns beside theirs. */
function withDepth(heading: string, _place: number, headings: readonly string[]) {
  const named = /[长宽高]/.test(heading) ? heading : headings.join('')
  const [missing, ...others] = ['长', '宽', '高'].filter((side) => !named.includes(side))
  return missing && !others.length ? heading.replace(/[深厚]/, missing) : heading
}

/** Earlier fields choose first, each the column that suits it best. */
export function autoMapColumns(columns: readonly string[]): Mapping {
  const mapping = emptyMapping()
  const headings = columns.map(normalizeHeader).map(withDepth)
  for (const { key, candidates } of fields) {
    let best = { column: '', score: -1 }
    for (const [place, column] of columns.entries()) {
      const others = fields.filter((field) => mapping[field.key] === column)
      if (!others.every((other) => mayShare(key, other.key))) continue
      const heading = headings[place]!
      const alike = headerSimilarity(heading, candidates)
      const isOpposed = opposingWords[key]?.some((word) => heading.includes(word))
      const score = alike >= 0 && isOpposed ? alike - 35 : alike
      if (score > best.score) best = { column, score }
    }
    if (best.score >= match) mapping[key] = best.column
  }
  return mapping
}
