import { silhouetteOf } from './silhouette'

export type Colour = [red: number, green: number, blue: number]

export const distance = (one: Colour, other: Colour) =>
  Math.hypot(one[0] - other[0], one[1] - other[1], one[2] - other[2])

const side = 64

/** What a picture may show: the colours that fill its middle more than its edges, and the shapes that these have. */
export async function paintedParts(bytes: Buffer) {
  // Only whoever searches so should wait for it.
  const { default: UPNG } = await import('upng-js')
  const picture = UPNG.decode(bytes)
  const pixels = new Uint8Array(UPNG.toRGBA8(picture)[0] ?? new ArrayBuffer(0))
  const colours = Array.from({ length: side * side }, (_, at): Colour => {
    const x = Math.floor((((at % side) + 0.5) / side) * picture.width)
    const y = Math.floor(((Math.floor(at / side) + 0.5) / side) * picture.height)
    const [red = 0, green = 0, blue = 0] = pixels.subarray((y * picture.width + x) * 4)
    return [red, green, blue]
  })

  const shades = new Map<number, { weight: number; count: number; sum: Colour }>()
  colours.forEach(([red, green, blue], at) => {
    const [x, y] = [at % side, Math.floor(at / side)]
    const isEdge = Math.min(x, y, side - 1 - x, side - 1 - y) < 5
    const key = ((red >> 4) << 8) | ((green >> 4) << 4) | (blue >> 4)
    const { weight, count, sum } = shades.get(key) ?? { weight: 0, count: 0, sum: [0, 0, 0] }
    shades.set(key, {
      weight: weight + (isEdge ? -2 : 1),
      count: count + 1,
      sum: [sum[0] + red, sum[1] + green, sum[2] + blue],
    })
  })
  return [...shades.values()]
    .sort((a, b) => b.weight - a.weight)
    .slice(0, 4)
    .flatMap(({ count, sum }) => {
      const colour = sum.map((part) => part / count) as Colour
      const isPainted = (x: number, y: number) => distance(colours[y * side + x] ?? [0, 0, 0], colour) < 48
      const silhouette = silhouetteOf(isPainted, side, side)
      // The points are as many across as down, whatever the picture's own shape.
      return silhouette ? [{ colour, ...silhouette, ratio: (silhouette.ratio * picture.height) / picture.width }] : []
    })
}
