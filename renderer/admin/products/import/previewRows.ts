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
/** "+800", "加价￥800", "+RMB800"; but "加长2米" is a size. */
const surcharge = /^[+＋加][价收]?[^\p{Script=Han}\d]*\d/u
/** What is counted, added up or remarked on, also in rows that were only prepared for more: they tell no product. */
const aside = /[价额费量重税]|(?<!参)数|[合小总]计|体积|立方|m[3³]|备注|说明|单位|序号|^no\W*$|折扣/i
/** What a model is told by. "/" tells none, nor do "两件合计", "特殊颜色加价", "安装费" and "超高每增加100mm". */
const model = /^(?!.*(?:合计|总计|小计|汇总|每增加|加[价收]$)|[^含]*费$|共[\d计]|总[价额金体重件数]).*[\p{L}\p{N}]/u

/** A field and the place of its column. */
interface Field {
  key: FieldKey
  place: number
}

/** The products, and the rows of the workbook that seem to hold some more, but lack a name. */
export function buildPreviewRows({ columns, units, records }: Omit<SheetTable, 'header'>, mapping: Mapping) {
  const places = importFields.flatMap(({ key }): Field[] => {
    const place = mapping[key] ? columns.indexOf(mapping[key]) : -1
    return place < 0 ? [] : [{ key, place }]
  })
  const isShared = mapping.length === mapping.width && mapping.width === mapping.height
  // Beside sizes, a "规格" tells "36W".
  const least = isShared ? (mapping.spec === mapping.length ? 2 : 1) : undefined
  function read({ key, place }: Field, cells: readonly Cell[], notes: string) {
    const heading = `${columns[place]!} ${notes}`
    const sideIn = isSide(key) && sizeIn(cells[place], columns[place]!, heading, least)
    return sideIn ? formatNumber(sideIn(key)) : convert(key, cells[place], heading)
  }
  /** "单位：米" above widths of 280 tells how fabrics are sold: none is wider than ten metres, nor is a roll longer than 100. */
  const isWidened = (field: Field) =>
    isSide(field.key) &&
    measuresIn('length', 1, units)[0]! > 1 &&
    records.some(({ cells }) => {
      const side = Number(read(field, cells, units))
      return side > (field.key === 'length' ? 10_000 : 1000) && side > Number(read(field, cells, ''))
    })
  const widened = new Set(places.filter(isWidened).map(({ place }) => place))
  /** Notes tell the units of sizes and prices. */
  const notesFor = ({ key, place }: Field) => ((isSide(key) && !widened.has(place)) || prices.has(key) ? units : '')
  const blank = Object.fromEntries(importFields.map(({ key }) => [key, ''])) as Record<FieldKey, string>
  let named = ''
  const isOfSet = setPrices(records, columns.indexOf(mapping.name))
  const tellsModel = columns.map(
    (column, at) => modelHeading.test(column) || places.some(({ key, place }) => place === at && models.has(key)),
  )
  const isAside = columns.map(
    (column, at) =>
      aside.test(column) || places.some(({ key, place }) => place === at && (prices.has(key) || key === 'remark')),
  )
  const unnamed: number[] = []

  const rows = records.flatMap((record): PreviewRow[] => {
    const { index, cells } = record
    const row = { ...blank }
    for (const field of places) {
      if (prices.has(field.key) && isOfSet(record, field.place)) continue
      row[field.key] = read(field, cells, notesFor(field))
    }
    const size = [row.length, row.width, row.height].filter(Boolean).join('*')
    const texts = importFields.map(({ key }) => row[key])
    if (sum.test(texts.find(Boolean)?.replaceAll(' ', '') ?? '')) return []
    if (mapping.name && !row.name) {
      // Another model of the product above. A price alone is a sum, and "+200" a surcharge.
      const own = cells.map((cell, at) => (record.joined.has(at) ? '' : normalizeCellText(cell).replaceAll(' ', '')))
      if (own.some((text) => /^(?:合计|总计|小计)/.test(text))) return []
      const told = own.flatMap((text, place) => (model.test(text) && Number(text) !== 0 ? [place] : []))
      const isPriced = places.some(({ key, place }) => prices.has(key) && row[key] && !/^[+＋加]/.test(own[place]!))
      if (!named || !isPriced || !told.some((place) => tellsModel[place])) {
        const isProduct = told.length > 1 && told.some((place) => !isAside[place])
        if (isProduct && !own.some((text) => surcharge.test(text))) unnamed.push(record.row)
        return []
      }
      row.name = named
    }
    named = row.name
    return [{ ...row, index, size }]
  })
  return { rows, unnamed }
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
