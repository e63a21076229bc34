/** Small parts from which the pictures are put together. */

export type Shade = string

interface Look {
  fill?: Shade
  stroke?: Shade
  'stroke-width'?: number
  rx?: number
  opacity?: number
  transform?: string
}

const written = (values: object) =>
  Object.entries(values)
    .map(([name, value]) => `${name}="${String(value)}"`)
    .join(' ')

export const box = (x: number, y: number, width: number, height: number, fill: Shade, look: Look = {}) =>
  `<rect ${written({ x, y, width, height, fill, ...look })}/>`

export const disc = (cx: number, cy: number, r: number, fill: Shade, look: Look = {}) =>
  `<circle ${written({ cx, cy, r, fill, ...look })}/>`

export const oval = (cx: number, cy: number, rx: number, ry: number, fill: Shade, look: Look = {}) =>
  `<ellipse ${written({ cx, cy, ...look, rx, ry, fill })}/>`

export const path = (d: string, fill: Shade, look: Look = {}) => `<path ${written({ d, fill, ...look })}/>`

export const line = (d: string, stroke: Shade, width: number, look: Look = {}) =>
  path(d, 'none', { stroke, 'stroke-width': width, ...look })

export const group = (transform: string, ...parts: string[]) => `<g transform="${transform}">${parts.join('')}</g>`

export const words = (x: number, y: number, size: number, text: string, fill: Shade, anchor = 'middle') =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${fill}" text-anchor="${anchor}" font-family="PingFang SC,Microsoft YaHei,Noto Sans CJK SC,sans-serif" font-weight="600">${text}</text>`

/** A shading from the first to the last colour, to be used as `url(#name)`. */
export const shading = (name: string, from: Shade, to: Shade, across = false) =>
  `<linearGradient id="${name}" x1="0" y1="0" x2="${across ? 1 : 0}" y2="${across ? 0 : 1}"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`

export const picture = (width: number, height: number, ...parts: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${parts.join('')}</svg>`

/** Choices that are the same each time a picture of that number is drawn. */
export function dice(seed: number) {
  let state = (seed * 2654435761) >>> 0
  const next = () => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 3266489917) >>> 0
    return (state ^ (state >>> 13)) >>> 0
  }
  next()
  return {
    of: <T>(values: readonly T[]) => values[next() % values.length] as T,
    between: (low: number, high: number) => low + (next() % (high - low + 1)),
  }
}

export type Dice = ReturnType<typeof dice>

/** Colours that go together: wall, its darker side, floor, wood, cloth, accent, plant. */
export interface Palette {
  wall: Shade
  side: Shade
  floor: Shade
  wood: Shade
  cloth: Shade
  accent: Shade
  leaf: Shade
}

const palettes = [
  ['#ece6dc', '#ddd4c6', '#c9a27a', '#8a5f3c', '#7f9c96', '#d98f5c', '#5f8f6a'],
  ['#dfe7e6', '#c9d6d5', '#b98f68', '#6f4e37', '#e8dccb', '#2f7f78', '#4f8a5b'],
  ['#f0e9e4', '#e2d5cc', '#d2b48f', '#a0714a', '#c7846b', '#4f6d7a', '#6e9b6b'],
  ['#e3e3ea', '#cfcfdc', '#a98563', '#5d4435', '#5b6c8f', '#e0a458', '#5a8c66'],
  ['#f3efe3', '#e5dcc5', '#c49a6c', '#7d5a3c', '#b8a58a', '#3e8e7e', '#74a06a'],
  ['#d7dfd3', '#c1ccbc', '#b78e66', '#664b36', '#f0ebe0', '#c2694f', '#4d7f55'],
  ['#e9dfe0', '#d8c8ca', '#cba886', '#8c6248', '#9a6f7b', '#547a8c', '#6a9469'],
  ['#e6ecf0', '#d0dae1', '#c0a080', '#75553d', '#f2f2ee', '#3b6ea5', '#5c936a'],
] as const

export function paletteOf(number: number): Palette {
  const [wall, side, floor, wood, cloth, accent, leaf] = palettes[number % palettes.length] ?? palettes[0]
  return { wall, side, floor, wood, cloth, accent, leaf }
}
