import { flatShapes } from './flatShapes'
import type { Colour, Points } from './look'

/** How large drawings are, and how many points that becomes. */
const [full, side] = [800, 100]

/** A drawing as a small picture. Where it has shadings, it stays white. */
export function sketch(drawing: string): Points {
  const data = new Uint8ClampedArray(side * side * 4).fill(255)
  /** Which shape each point was painted for last: where the areas of one overlap, nothing is painted twice. */
  const painted = new Int16Array(side * side).fill(-1)
  for (const [shape, { paint, opacity, areas }] of flatShapes(drawing).entries()) {
    if (!/^#\w+$/.test(paint) || !opacity) continue
    const colour = colourOf(paint)
    for (const area of areas)
      fill(area, (at) => {
        if (painted[at] === shape) return
        painted[at] = shape
        for (let channel = 0; channel < 3; channel++)
          data[at * 4 + channel]! += (colour[channel]! - data[at * 4 + channel]!) * opacity
      })
  }
  return { width: side, height: side, data }
}

export const colourOf = (hex: string) =>
  (hex.length === 4 ? hex.match(/\w/g)!.map((digit) => digit + digit) : hex.match(/\w\w/g)!).map((part) =>
    Number.parseInt(part, 16),
  ) as Colour

/** Paints every point within an area's lines. */
function fill(lines: [x: number, y: number][][], paint: (at: number) => void) {
  const pointOf = (place: number) => (place / full) * side - 0.5
  const scaled = lines.map((line) => line.map(([x, y]) => [pointOf(x), pointOf(y)] as const))
  const heights = scaled.flat().map(([, y]) => y)
  const last = Math.min(side - 1, Math.max(...heights))
  for (let row = Math.max(0, Math.ceil(Math.min(...heights))); row <= last; row++) {
    const crossings: number[] = []
    for (const line of scaled)
      for (let at = 1; at < line.length; at++) {
        const [[fromX, fromY], [toX, toY]] = [line[at - 1]!, line[at]!]
        if (fromY > row !== toY > row) crossings.push(fromX + ((row - fromY) / (toY - fromY)) * (toX - fromX))
      }
    crossings.sort((a, b) => a - b)
    for (let at = 1; at < crossings.length; at += 2) {
      const right = Math.min(side - 1, crossings[at]!)
      for (let x = Math.max(0, Math.ceil(crossings[at - 1]!)); x <= right; x++) paint(row * side + x)
    }
  }
}
