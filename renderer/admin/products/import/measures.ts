import { type Cell, normalizeCellText } from './cellTexts'
import type { FieldKey } from './importFields'

/** How many of the field's own unit there are in each that factories write. */
type Units = Record<string, number>
const lengths: Units = { mm: 0.1, 毫米: 0.1, cm: 1, 厘米: 1, 公分: 1, dm: 10, 分米: 10, m: 100, 米: 100 }
const money: Units = { 万元: 10_000, 万: 10_000, 元: 1 }
const units = {
  length: lengths,
  width: lengths,
  height: lengths,
  volume: { m3: 1, 立方米: 1, cm3: 0.000_001, 立方厘米: 0.000_001, l: 0.001, 升: 0.001 },
  weight: { kg: 1, 公斤: 1, 千克: 1, g: 0.001, 克: 0.001, 斤: 0.5, t: 1000, 吨: 1000 },
  supplyPrice: money,
  retailPrice: money,
  supplyDays: { 天: 1, 周: 7, 星期: 7, weeks: 7, 个月: 30, 小时: 1 / 24, h: 1 / 24 },
} satisfies Partial<Record<FieldKey, Units>>

export type Measure = keyof typeof units
export const isMeasure = (key: FieldKey): key is Measure => key in units

/** Whether a text is a unit and nothing else, as "(mm)" or "元/件" is below a heading. */
export function isUnit(text: string) {
  const [word] = text.normalize('NFKC').replace(/[()]/g, '').toLowerCase().split('/')
  return Object.values(units).some((known) => Object.hasOwn(known, word!))
}

const patterns = new Map(
  Object.values(units).map((known: Units) => {
    const names = Object.keys(known).join('|')
    const number = new RegExp(`((?<![\\p{L}\\d])-)?(\\d+(?:\\.\\d+)?)\\s*(?:(${names})(?![a-z\\d]))?`, 'giu')
    // "米" in "1200*600 浅米" is no unit.
    const alone = new RegExp(`(?<!\\p{L})(?:${names})(?![\\p{L}\\d])`, 'iu')
    // "长度mm", "尺寸以毫米计"; but "供货周期", "平方米", "毛重G.W." and "误差5mm" name none.
    const named = new RegExp(
      `(?<![a-z平方延]|\\d\\s*)(?:${names})(?![a-z\\d]|\\.[a-z]|(?!为单位|计(?!\\p{L}))\\p{L})`,
      'iu',
    )
    return [known, { number, alone, named }]
  }),
)

/** The numbers of a cell in the unit of its field. One that names no unit has that of the others, or of its heading. */
export function measuresIn(key: Measure, value: Cell, heading: string) {
  const known: Units = units[key]
  const { number, alone, named } = patterns.get(known)!
  const factorOf = (unit = '') => known[unit.toLowerCase()]
  const text = plain(key, value)
  const found = [...text.matchAll(number)]
  const general = factorOf(alone.exec(text)?.[0] ?? named.exec(heading.normalize('NFKC'))?.[0]) ?? 1
  const [, , most, last] = found.findLast(([, , , unit]) => unit) ?? []
  return found.map(([, sign = '', digits, unit]) => {
    // "1-1.5万" begins with 10000, "9800-1.2万" doesn't.
    const isOther = known === money && Number(digits) > Number(most)
    return Number(sign + digits) * (factorOf(unit) ?? (isOther ? 1 : (factorOf(last) ?? general)))
  })
}

/** Without what parts thousands, and of a price only what tells it. */
function plain(key: Measure, value: Cell) {
  const text = normalizeCellText(value)
    .normalize('NFKC')
    .replace(/(?<=\d)(?<!\d{4}),(?=\d)/g, '')
  if (units[key] !== money) return text
  const joined = text.replace(/(?<![\p{L}\d-])\d{1,3}(?: \d{3})+(?!\d)/gu, (thousands) => thousands.replaceAll(' ', ''))
  return price.exec(joined)?.[0] ?? joined
}

/** "3件套 4800元" costs 4800. */
const price = /¥\s*\d[\d.]*\s*万?|\d[\d.]*\s*万?\s*(?:元|¥(?!\s*\d))/

/** "45天" and "2个月" are none. */
export const isDate = (text: string) =>
  !/[天周]/.test(text) && /\d{4}\s*[-/.年]\s*\d|\d\s*月|\d\/\d|\d-[a-z]{3}|[a-z]{3}-\d/i.test(text)
