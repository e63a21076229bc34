import type { BrandProductDraft } from '#contract/records/brandProduct'
import { type Cell, formatNumber, normalizeCellText, parseNumber } from './cellTexts'
import { type FieldKey, importFields, type Mapping } from './importFields'
import type { SheetTable } from './sheetTable'

/** A product as it will be imported, in texts. */
export type PreviewRow = Record<FieldKey | 'size', string> & { index: number }

const sides = ['length', 'width', 'height'] as const
const numbers = new Set<FieldKey>(['supplyPrice', 'retailPrice', 'volume', 'weight', ...sides])

function convert(key: FieldKey, value: Cell) {
  const text = normalizeCellText(value)
  if (!text) return ''
  if (key === 'tags') return text.replace(/[，、|/；;]+/g, ',')
  if (key !== 'supplyDays' && !numbers.has(key)) return text
  return formatNumber(parseNumber(value, key === 'supplyDays')) || text
}

const sum = /^(?:合计|总计|小计|汇总|合并)/

export function buildPreviewRows({ columns, records }: Pick<SheetTable, 'columns' | 'records'>, mapping: Mapping) {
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

  return records.flatMap(({ index, cells }): PreviewRow[] => {
    const row = { ...blank }
    for (const { key, place } of places) row[key] = convert(key, cells[place])
    const measures = joined.length ? sidesIn(cells[joinedPlace]) : []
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

const product = /\d[\d.,，]*[^\d*×x✕]{0,5}(?:[*×x✕][^\d*×x✕]{0,5}\d[\d.,，]*[^\d*×x✕]{0,5})+/i

/** All measures of a size. Beside those that are multiplied, a model's number may stand in the same cell. */
function sidesIn(value: Cell) {
  const text = normalizeCellText(value)
  const [multiplied] = product.exec(text) ?? []
  const measures = multiplied ? multiplied.replace(/[,，]/g, '') : text
  return (measures.match(/\d+(?:\.\d+)?/g) ?? []).map((measure) => formatNumber(Number(measure)))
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
