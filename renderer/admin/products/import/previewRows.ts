import type { BrandProductDraft } from '#contract/records/brandProduct'
import { type Cell, formatNumber, normalizeCellText, parseNumber } from './cellTexts'
import { type FieldKey, importFields, type Mapping } from './importFields'
import { isDate, isMeasure, measuresIn } from './measures'
import type { SheetTable } from './sheetTable'

/** A product as it will be imported, in texts. */
export type PreviewRow = Record<FieldKey | 'size', string> & { index: number }

const sides = ['length', 'width', 'height'] as const
const prices = new Set<FieldKey>(['supplyPrice', 'retailPrice'])

function convert(key: FieldKey, value: Cell, heading: string) {
  const text = normalizeCellText(value)
  if (key === 'tags') return text.replace(/[，、|/；;]+/g, ',')
  if (!isMeasure(key)) return text
  if (key === 'supplyDays' && isDate(text)) return ''
  return formatNumber(parseNumber(measuresIn(key, value, heading)[0], key === 'supplyDays')) || text
}

const sum = /^(?:合计|总计|小计|汇总|合并)/

export function buildPreviewRows({ columns, units, records }: Omit<SheetTable, 'header'>, mapping: Mapping) {
  const headingAt = (place: number) => `${columns[place]} ${units}`
  const places = importFields.flatMap(({ key }) => {
    const place = mapping[key] ? columns.indexOf(mapping[key]) : -1
    return place < 0 ? [] : [{ key, place }]
  })
  /** Sides that are read from one column, as "120*80*60". */
  const joined = sides.filter((side) =>
    sides.some((other) => other !== side && mapping[side] && mapping[side] === mapping[other]),
  )
  const joinedPlace = joined[0] ? columns.indexOf(mapping[joined[0]]) : -1
  const blank = Object.fromEntries(importFields.map(({ key }) => [key, ''])) as Record<FieldKey, string>
  const isOfSet = setPrices(records, columns.indexOf(mapping.name))

  return records.flatMap((record): PreviewRow[] => {
    const { index, cells } = record
    const row = { ...blank }
    for (const { key, place } of places) {
      if (!prices.has(key) || !isOfSet(record, place)) row[key] = convert(key, cells[place], headingAt(place))
    }
    const measures = joined.length ? sidesIn(cells[joinedPlace], headingAt(joinedPlace)) : []
    if (measures.length > 1) for (const [place, side] of joined.entries()) row[side] = measures[place] ?? ''
    if (mapping.name && !row.name) return []
    if (sum.test(importFields.map(({ key }) => row[key]).find(Boolean) ?? '')) return []
    return [
      {
        ...row,
        index,
        size: sides
          .map((side) => row[side])
          .filter(Boolean)
          .join('*'),
      },
    ]
  })
}

/** Tells the prices that stand once beside products of several names: they are those of a set, and of none of its parts. */
function setPrices(records: SheetTable['records'], named: number) {
  const names = new Map<unknown, Set<string>>()
  for (const { cells, joined } of records) {
    const name = normalizeCellText(cells[named])
    if (name) for (const merge of joined.values()) names.set(merge, (names.get(merge) ?? new Set()).add(name))
  }
  return ({ joined }: SheetTable['records'][number], place: number) => (names.get(joined.get(place))?.size ?? 0) > 1
}

const product = /\d[\d.,，]*[^\d*×x✕]{0,5}(?:[*×x✕][^\d*×x✕]{0,5}\d[\d.,，]*[^\d*×x✕]{0,5})+/i

/** All measures of a size. Beside those that are multiplied, a model's number may stand in the same cell. */
function sidesIn(value: Cell, heading: string) {
  const text = normalizeCellText(value)
  const [multiplied] = product.exec(text) ?? []
  return measuresIn('length', multiplied ?? text, heading).map(formatNumber)
}

/** A row as the library keeps it. A price like "面议" is none. */
export function draftOf(row: PreviewRow, isIncludingTax: 0 | 1): BrandProductDraft {
  const numberOf = (key: FieldKey) => parseNumber(row[key]) ?? 0
  return {
    storeName: row.name,
    brand: row.brand,
    productSpecifications: row.spec,
    supplyDay: row.supplyDays,
    stockState: row.stockStatus,
    unit: row.unit,
    styleTag: row.tags,
    remark: row.remark,
    supplyPrice: numberOf('supplyPrice'),
    salesPrice: numberOf('retailPrice'),
    volume: numberOf('volume'),
    weight: numberOf('weight'),
    length: numberOf('length'),
    wide: numberOf('width'),
    high: numberOf('height'),
    isIncludingTax,
  }
}
