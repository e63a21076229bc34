/*
 * Finds which outlines an article's main colour can take, by drawing its piece with a marker
 * colour and sampling the result on a square grid. This is done once for each way of painting,
 * because a name's colour may land on cloth, accent, wood or two of these. Results are kept for as
 * long as the module lives.
 */
import { type Palette, paletteOf } from './canvas'
import { flatShapes, covers } from './flatShapes'
import type { Piece } from './furniture'
import { pieces } from './goods'
import { silhouetteOf, type Silhouette } from './silhouette'

const points = 48
/**
 * No hex colour, so it can't equal a hex colour of the palette.
 */
const main = '#main'

/** Goods are painted in one colour: their cloth, their wood, or both. */
const painted = [{ cloth: main }, { accent: main }, { wood: main }, { cloth: main, wood: main }]

function draw(piece: Piece, paints: Partial<Palette>) {
  // Reversed to have the topmost first, as find stops at the first match.
  const shapes = flatShapes(piece({ ...paletteOf(0), ...paints })).toReversed()
  const own = shapes.filter(({ paint }) => paint === main).flatMap(({ lines }) => lines.flat())
  const [across, down] = [own.map(([x]) => x), own.map(([, y]) => y)]
  const [left, top] = [Math.min(...across), Math.min(...down)]
  // The longer side sets the step for both directions, which keeps proportions: 436 by 146 gives
  // about 9.08, so some 16 of 48 rows are filled.
  const step = Math.max(Math.max(...across) - left, Math.max(...down) - top) / points
  const isMain = Array.from({ length: points * points }, (_, at) => {
    // Half a step is added to sample the middle of a cell.
    const [x, y] = [left + ((at % points) + 0.5) * step, top + (Math.floor(at / points) + 0.5) * step]
    return shapes.find((shape) => covers(shape, [x, y]))?.paint === main
  })
  return silhouetteOf((x, y) => isMain[y * points + x] ?? false, points, points)
}

const drawn = new Map<string, Silhouette[]>()

/** The silhouettes that drawn goods may have. */
export function goodsSilhouettes(drawing: string) {
  const piece = pieces[drawing]
  // Unknown drawings are stored as an empty list too, so they aren't looked into again.
  if (!drawn.has(drawing)) drawn.set(drawing, piece ? painted.flatMap((paints) => draw(piece, paints) ?? []) : [])
  return drawn.get(drawing) ?? []
}
