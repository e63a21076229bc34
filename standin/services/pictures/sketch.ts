/*
 * Turns the SVG text of a drawing into a small picture of RGBA values. The drawing is taken as
 * flat shapes with their areas; `sketch` brings the lines of each area to the scale of the
 * picture, finds how the shape is coloured and lays that over a white ground, along the runs that
 * `eachRun` finds between crossings of the outline. Shapes are laid on in the order they come, so
 * a later one covers an earlier one.
 */
import { flatShapes } from './flatShapes'
import type { Colour, Points } from './look'

type Lines = [x: number, y: number][][]
type Paint = (x: number, y: number) => Colour
type Run = (row: number, from: number, to: number) => void

/** A drawing as a small picture, so many points across. */
export function sketch(drawing: string, width = 100): Points {
  const [full = 800, tall = 800] = (/viewBox="0 0 (\d+) (\d+)"/.exec(drawing) ?? []).slice(1).map(Number)
  const height = Math.round((tall / full) * width)
  const data = new Uint8ClampedArray(width * height * 4).fill(255)
  const shadings = shadingsOf(drawing)
  /** Which shape each point was painted for last: where the areas of one overlap, nothing is painted twice. */
  const painted = new Int16Array(width * height).fill(-1)
  // The half moves places to the middle of points: 800 units on 100 points put place 4 at point 0
  // and place 800 at 99.5. Heights go through it too, so both directions keep one scale.
  const pointOf = (place: number) => (place / full) * width - 0.5
  for (const [shape, { paint, opacity, areas }] of flatShapes(drawing).entries()) {
    if (paint === 'none' || !opacity) continue
    for (const area of areas) {
      const lines = area.map((line) => line.map(([x, y]): [number, number] => [pointOf(x), pointOf(y)]))
      // A shading needs the scaled lines, since it stretches over the extent of this one area. A
      // paint that names no shading is read as a hex colour.
      const colourAt = shadings.get(paint)?.(lines) ?? plain(paint)
      eachRun(lines, { width, height }, (y, from, to) => {
        for (let x = from; x <= to; x++) {
          const at = y * width + x
          if (painted[at] === shape) continue
          painted[at] = shape
          const colour = colourAt(x, y)
          for (let channel = 0; channel < 3; channel++)
            data[at * 4 + channel]! += (colour[channel]! - data[at * 4 + channel]!) * opacity
        }
      })
    }
  }
  return { width, height, data }
}

/**
 * Three-digit colours have each digit doubled first: `#fa0` becomes ff, aa and 00, so 255, 170 and
 * 0.
 */
export const colourOf = (hex: string) =>
  (hex.length === 4 ? hex.match(/\w/g)!.map((digit) => digit + digit) : hex.match(/\w\w/g)!).map((part) =>
    Number.parseInt(part, 16),
  ) as Colour

function plain(hex: string): Paint {
  const colour = colourOf(hex)
  return () => colour
}

/** The drawing's shadings by the names that its shapes are painted with; each runs from one side of an area to the other. */
const shadingsOf = (drawing: string) =>
  new Map(
    [...drawing.matchAll(/id="(\w+)" x1="0" y1="0" x2="(\d)".*?"(#\w+)".*?"(#\w+)"/g)].map(
      ([, name, across, first = '', last = '']) => {
        const [from, to] = [colourOf(first), colourOf(last)]
        const axis = across === '1' ? 0 : 1
        const paintOf = (lines: Lines): Paint => {
          const places = lines.flat().map((point) => point[axis])
          const [start, end] = [Math.min(...places), Math.max(...places)]
          return (...point) => {
            // The share is 0 at the area's first edge and 1 at its last: between 20 and 60, a
            // point at 30 gets a quarter of the way from the first colour to the last.
            const share = (point[axis] - start) / (end - start)
            return from.map((channel, index) => channel + (to[index]! - channel) * share) as Colour
          }
        }
        return [`url(#${name})`, paintOf]
      },
    ),
  )

/** Goes through all that lies within an area's lines, row by row. */
function eachRun(lines: Lines, { width, height }: { width: number; height: number }, paint: Run) {
  const crossings: number[][] = []
  for (const line of lines)
    for (let at = 1; at < line.length; at++) {
      const [from, to] = [line[at - 1]!, line[at]!]
      // With the upper end first, a line covers the rows from its top up to but not including its
      // bottom: 2 to 5 gives rows 2, 3 and 4. A corner between two lines is thus not counted
      // twice, and a level line, whose slope is no usable number, covers no row.
      const [high, low] = from[1] < to[1] ? [from, to] : [to, from]
      const slope = (low[0] - high[0]) / (low[1] - high[1])
      const last = Math.min(height, Math.ceil(low[1]))
      for (let row = Math.max(0, Math.ceil(high[1])); row < last; row++)
        (crossings[row] ??= []).push(high[0] + (row - high[1]) * slope)
    }
  crossings.forEach((places, row) => {
    // Once sorted, crossings pair up as entry and exit, so a hole within an area stays unpainted.
    // The pairs only fit for closed lines: the last point is not joined to the first here.
    places.sort((a, b) => a - b)
    for (let at = 1; at < places.length; at += 2)
      paint(row, Math.max(0, Math.ceil(places[at - 1]!)), Math.min(width - 1, Math.floor(places[at]!)))
  })
}
