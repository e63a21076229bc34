import type { Points } from './look'

/**
 * A picture from afar: squares of one colour each. By them it is known again, also when it was scaled, compressed, or cut
 * to little more than half its width.
 */
interface Squares {
  across: number
  down: number
  colours: Uint8ClampedArray
  /** How many stand in the place of one: then they overlap, and a piece fits wherever it was cut out. */
  each?: number
}

export function squaresOf({ width, height, data }: Points, across: number): Squares {
  const down = Math.max(1, Math.round((height / width) * across))
  const sums = new Float32Array(across * down * 3)
  const counts = new Uint32Array(across * down)
  for (let y = 0; y < height; y++) {
    const row = Math.floor((y / height) * down) * across
    for (let x = 0; x < width; x++) {
      const square = row + Math.floor((x / width) * across)
      const point = (y * width + x) * 4
      counts[square]!++
      for (let channel = 0; channel < 3; channel++) sums[square * 3 + channel]! += data[point + channel]!
    }
  }
  return { across, down, colours: Uint8ClampedArray.from(sums, (sum, at) => sum / counts[Math.floor(at / 3)]!) }
}

/** The same in squares of twice the size, one at every place. */
export function overlapping({ across, down, colours }: Squares): Squares {
  const next = [0, 3, across * 3, across * 3 + 3]
  const larger = colours.map((_, at) => next.reduce((sum, step) => sum + (colours[at + step] ?? 0), 0) / 4)
  return { across, down, colours: larger, each: 2 }
}

/** The same from the other side. */
export const mirrored = ({ across, colours, ...size }: Squares): Squares => ({
  ...size,
  across,
  colours: colours.map((_, at) => {
    const square = Math.floor(at / 3)
    const column = square % across
    return colours[(square + across - 1 - 2 * column) * 3 + (at % 3)]!
  }),
})

/** A picture in the squares of a whole that it may have been cut out of. */
export const piecesOf = (picture: Points, whole: number) =>
  Array.from({ length: Math.floor(whole * 0.46) + 1 }, (_, cut) => squaresOf(picture, whole - cut))

/** How far the colours of a piece are from those of the whole where it fits best, if that is less than `limit`. */
function misfit(piece: Squares, { across, down, colours, each = 1 }: Squares, limit: number) {
  const length = piece.across * 3
  let least = limit * piece.colours.length
  for (let top = 0; top <= down - piece.down * each; top++)
    for (let left = 0; left <= across - piece.across * each; left++) {
      let sum = 0
      for (let y = 0; y < piece.down && sum < least; y++) {
        const own = y * length
        const there = ((top + y * each) * across + left) * 3
        for (let x = 0; x < piece.across; x++)
          for (let channel = 0; channel < 3; channel++)
            sum += Math.abs(piece.colours[own + x * 3 + channel]! - colours[there + x * 3 * each + channel]!)
      }
      least = Math.min(least, sum)
    }
  return least / piece.colours.length
}

/** The few candidates that one of the pieces most likely comes from, the surest first; none as far from all as `most`. */
export function likeliest<T>(
  pieces: Squares[],
  candidates: Iterable<T>,
  squares: (one: T) => Squares,
  count: number,
  most = 255,
) {
  const found: { one: T; far: number }[] = []
  for (const one of candidates) {
    const limit = found.length < count ? most : found.at(-1)!.far
    const far = pieces.reduce((far, piece) => misfit(piece, squares(one), far), limit)
    if (far >= limit) continue
    found.push({ one, far })
    found.sort((a, b) => a.far - b.far)
    found.splice(count)
  }
  return found
}
