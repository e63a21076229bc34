import type { BrandProductDraft } from '#contract/records/brandProduct'
import { type Cell, formatNumber, normalizeCellText, parseNumber } from './cellTexts'
import { type FieldKey, importFields, type Mapping } from './importFields'
import { isDate, isMeasure, measuresIn } from './measures'
import type { SheetTable } from './sheetTable'
import { isSide, sizeIn } from './sides'

/** A product as it will be imported, in texts. */
export type PreviewRow = Record<FieldKey | 'size', string> & { index: number }

const prices = new Set<FieldKey>(['supplyPrice', 'retailPrice'])
/** What tells the models of one product apart. */
const models = new Set<FieldKey>(['spec', 'length', 'width', 'height'])
/** Heads it also in columns that aren't read; but "特殊颜色加价" is a price. */
const modelHeading = /^(?!.*价).*(?:尺寸|规格|[型货款色]号|颜色|花色|(?<!\p{L})[长宽高深厚]度?(?!\p{L}))/su

function convert(key: FieldKey, value: Cell, heading: string) {
  const text = normalizeCellText(value)
  if (key === 'tags') return text.replace(/[，、|/；;]+/g, ',')
  if (!isMeasure(key)) return text
  if (key === 'supplyDays' && isDate(text)) return ''
  return formatNumber(parseNumber(measuresIn(key, value, heading)[0], key === 'supplyDays')) || text
}

const sum = /^(?:合计|总计|小计|汇总|合并|共计|总价|总额|总金额)/
/** What a model is told by. "/" tells none, nor do "两件合计", "特殊颜色加价" and "超高每增加100mm". */
const model = /^(?!.*(?:合计|总计|小计|汇总|每增加|加[价收]$)|共[\d计]|总[价额金]).*[\p{L}\p{N}]/u

export function buildPreviewRows({ columns, units, records }: Omit<SheetTable, 'header'>, mapping: Mapping) {
  /** Notes tell the units of sizes and prices. */
  const headingOf = (key: FieldKey, place: number) =>
    isSide(key) || prices.has(key) ? `${columns[place]} ${units}` : columns[place]!
  const places = importFields.flatMap(({ key }) => {
    const place = mapping[key] ? columns.indexOf(mapping[key]) : -1
    return place < 0 ? [] : [{ key, place }]
  })
  const isShared = mapping.length === mapping.width && mapping.width === mapping.height
  // Beside sizes, a "规格" tells "36W".
  const least = isShared ? (mapping.spec === mapping.length ? 2 : 1) : undefined
  const blank = Object.fromEntries(importFields.map(({ key }) => [key, ''])) as Record<FieldKey, string>
  let named = ''
  const isOfSet = setPrices(records, columns.indexOf(mapping.name))
  const tellsModel = columns.map(
    (column, at) => modelHeading.test(column) || places.some(({ key, place }) => place === at && models.has(key)),
  )

  return records.flatMap((record): PreviewRow[] => {
    const { index, cells } = record
    const row = { ...blank }
    for (const { key, place } of places) {
      if (prices.has(key) && isOfSet(record, place)) continue
      const sideIn = isSide(key) && sizeIn(cells[place], columns[place]!, headingOf(key, place), least)
      row[key] = sideIn ? formatNumber(sideIn(key)) : convert(key, cells[place], headingOf(key, place))
    }
    const size = [row.length, row.width, row.height].filter(Boolean).join('*')
    const texts = importFields.map(({ key }) => row[key])
    if (sum.test(texts.find(Boolean)?.replaceAll(' ', '') ?? '')) return []
    if (mapping.name && !row.name) {
      // Another model of the product above. A price alone is a sum, and "+200" a surcharge.
      const own = cells.map((cell, at) => (record.joined.has(at) ? '' : normalizeCellText(cell).replaceAll(' ', '')))
      const isModel = own.some((text, place) => tellsModel[place] && model.test(text))
      const isSum = own.some((text) => /^(?:合计|总计|小计)/.test(text))
      const isPriced = places.some(({ key, place }) => prices.has(key) && row[key] && !/^[+＋加]/.test(own[place]!))
      if (!named || !isModel || isSum || !isPriced) return []
      row.name = named
    }
    named = row.name
    return [{ ...row, index, size }]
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
