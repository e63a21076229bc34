import { type Cell, normalizeCellText } from './cellTexts'
import { isUnit, measuresIn } from './measures'

const sides = ['length', 'width', 'height'] as const
export type Side = (typeof sides)[number]
export const isSide = (key: string): key is Side => sides.includes(key as Side)

const marks: Record<string, Side> = { 长: 'length', l: 'length', 宽: 'width', w: 'width', 高: 'height', h: 'height' }
const mark = /[长宽高深厚径φø⌀¢]|(?<![a-z])[lwhd](?![a-z])/g

/** What each measure is that a heading or a cell names. A depth is the side that the others leave, a diameter two of them. */
function sidesNamed(text: string): Side[][] {
  const named = [...new Set((text.normalize('NFKC').toLowerCase().match(mark) ?? []).map((sign) => marks[sign]))]
  const left = sides.filter((side) => !named.includes(side))
  const deep = left.length > 1 ? left.filter((side) => side !== 'height') : left
  return named.map((side) => (side ? [side] : deep))
}

const size = /[^\d\s*×x✕-]{0,4}\d[\d.,，]*[^\d*×x✕]{0,5}(?:[*×x✕][^\d*×x✕]{0,5}\d[\d.,，]*[^\d*×x✕]{0,5})+/i

/**
 * The sides that are told together, as "1200*400*850": in the order that the cell tells, else that of its heading. Beside
 * them, a model's number may stand in the same cell. A column that all sides share may tell a single one, as "H450": `least`
 * is how many measures make a size there.
 */
export function sizeIn(value: Cell, column: string, heading: string, least?: number) {
  const ofHeading = sidesNamed(column)
  if (ofHeading.length === 1) return undefined
  const text = normalizeCellText(value)
  const [told] = size.exec(text) ?? [text]
  const measures = measuresIn('length', told, heading)
  // "55寸" and "3人位" are none.
  const isSize = measures.length > 1 || /\d\s*$/.test(told) || isUnit(/[^\d\s]*$/.exec(told)![0])
  if (measures.length < (least ?? 2) || !isSize) return least ? () => undefined : undefined
  const own = sidesNamed(told)
  // "Φ600*450"
  if (measures.length > 1 && own.length === 1 && own[0]!.length > 1) own.push(['height'])
  const order = own.length === measures.length ? own : ofHeading.length ? ofHeading : sides.map((side) => [side])
  return (side: Side) => measures[order.findIndex((names) => names.includes(side))]
}
