/**
 * What a picture shows, as a few cells: how much of each is covered by its main colour, within the smallest frame around
 * that. Two pictures of the same kind of thing have much alike cells, whatever their colours, sizes and grounds.
 */
export interface Silhouette {
  /** Height by width. */
  ratio: number
  /** From 0 to 1, row by row. */
  cells: number[]
}

export const side = 12

/** From the first to the last line that holds more than a few stray points. */
function extent(counts: number[]) {
  const least = Math.max(...counts) * 0.08
  const holds = (count: number) => count > least
  return [counts.findIndex(holds), counts.findLastIndex(holds)] as const
}

/** Of an area that is told point by point. Nothing when no point is covered. */
export function silhouetteOf(covered: (x: number, y: number) => boolean, width: number, height: number) {
  const columns = Array<number>(width).fill(0)
  const rows = Array<number>(height).fill(0)
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++)
      if (covered(x, y)) {
        columns[x]!++
        rows[y]!++
      }
  const [left, right] = extent(columns)
  const [top, bottom] = extent(rows)
  if (right < 0 || bottom < 0) return undefined
  const [across, down] = [right - left + 1, bottom - top + 1]
  const cells = Array.from({ length: side * side }, (_, cell) => {
    const [column, row] = [cell % side, Math.floor(cell / side)]
    let count = 0
    for (let at = 0; at < 9; at++) {
      const x = left + Math.floor(((column + ((at % 3) + 0.5) / 3) / side) * across)
      const y = top + Math.floor(((row + (Math.floor(at / 3) + 0.5) / 3) / side) * down)
      if (covered(x, y)) count++
    }
    return count / 9
  })
  return { ratio: down / across, cells } satisfies Silhouette
}

const apart = (one: Silhouette, other: Silhouette, mirrored: boolean) =>
  one.cells.reduce((sum, cell, at) => {
    const place = mirrored ? at - (at % side) + (side - 1 - (at % side)) : at
    return sum + Math.abs(cell - (other.cells[place] ?? 0))
  }, 0) /
  (side * side)

/** From 0 for the same outline to about 1; things may look to the left or the right. */
export const unlike = (one: Silhouette, other: Silhouette) =>
  Math.min(apart(one, other, false), apart(one, other, true)) +
  0.2 * Math.min(1, Math.abs(Math.log(one.ratio / other.ratio)))
