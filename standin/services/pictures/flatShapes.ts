/**
 * Reads SVG text back into flat polygons, so that a drawing can be examined without a renderer.
 * Tags are taken in order while a stack holds the matrix of the groups that are open. A tag's
 * outline is built in its own coordinates, with curves cut into straight pieces, and then moved by
 * that matrix. Its fill and its stroke become separate shapes, the stroke as one rectangle for
 * each straight piece. The result keeps the painting order, lowest first.
 */
type Point = [x: number, y: number]
type Matrix = [a: number, b: number, c: number, d: number, e: number, f: number]

/** What is painted in one go: areas within straight lines that end where they begin. */
interface FlatShape {
  paint: string
  /** From 0 for what can't be seen to 1. */
  opacity: number
  /**
   * Nested as areas, then closed lines, then points: a fill is one area of all its lines, a stroke
   * has an area for each piece.
   */
  areas: Point[][][]
}

const steps = 6
/**
 * A minus sign starts a new number, so "10-4" gives 10 and -4.
 */
const numbersIn = (text: string) => (text.match(/-?\d*\.?\d+/g) ?? []).map(Number)
/**
 * The matrix that changes nothing; it can be shared because product builds a new one.
 */
const kept: Matrix = [1, 0, 0, 1, 0, 0]

/**
 * The right matrix acts on a point first, then the left one.
 */
const product = ([a, b, c, d, e, f]: Matrix, [g, h, i, j, k, l]: Matrix): Matrix => [
  a * g + c * h,
  b * g + d * h,
  a * i + c * j,
  b * i + d * j,
  a * k + c * l + e,
  b * k + d * l + f,
]

/**
 * Multiplies from left to right, as SVG nests transforms. Anything but translate and scale is read
 * as a rotation, so drawings must keep to these three.
 */
function matrixOf(transform = '') {
  return [...transform.matchAll(/(\w+)\(([^)]*)\)/g)].reduce<Matrix>((matrix, [, kind, text = '']) => {
    const [one = 0, two, three] = numbersIn(text)
    if (kind === 'translate') return product(matrix, [1, 0, 0, 1, one, two ?? 0])
    if (kind === 'scale') return product(matrix, [one, 0, 0, two ?? one, 0, 0])
    // A rotation about x y moves that point to the origin, turns, and moves it back.
    const [x, y, turn] = [two ?? 0, three ?? 0, (one * Math.PI) / 180]
    const rotation: Matrix = [Math.cos(turn), Math.sin(turn), -Math.sin(turn), Math.cos(turn), 0, 0]
    return product(product(product(matrix, [1, 0, 0, 1, x, y]), rotation), [1, 0, 0, 1, -x, -y])
  }, kept)
}

/** The lines of a path's text; its curves become a few straight ones. */
function linesOf(text: string) {
  const lines: Point[][] = []
  let at: Point = [0, 0]
  let bend: Point | undefined
  // Weighs the points by the Bernstein formula. From 0 -200 by 0 -240 to 44 -240, half way gives
  // weights 0.25, 0.5 and 0.25 and the point 11 -230. Step 0 is left out, as the line already ends
  // there.
  const curve = (points: Point[]) => {
    const weights = points.length === 3 ? [1, 2, 1] : [1, 3, 3, 1]
    const from = points.length - 1
    for (let step = 1; step <= steps; step++) {
      const share = step / steps
      const point = points.reduce<Point>(
        ([x, y], [px, py], index) => {
          const weight = (weights[index] ?? 0) * share ** index * (1 - share) ** (from - index)
          return [x + weight * px, y + weight * py]
        },
        [0, 0],
      )
      lines.at(-1)?.push(point)
    }
  }
  for (const [, letter = '', values = ''] of text.matchAll(/([a-zA-Z])([^a-zA-Z]*)/g)) {
    const kind = letter.toUpperCase()
    const isRelative = letter !== kind
    const all = numbersIn(values)
    if (kind === 'Z') lines.at(-1)?.push(lines.at(-1)?.[0] ?? at)
    // How many numbers one use of a letter takes; more numbers repeat the command.
    const size = { M: 2, L: 2, T: 2, H: 1, V: 1, Q: 4, C: 6 }[kind] ?? 1
    for (let from = 0; from < all.length; from += size) {
      // Read anew for each set, since relative numbers count from where the last set ended.
      const [ox, oy] = isRelative ? at : [0, 0]
      const own = all.slice(from, from + size)
      const points: Point[] =
        kind === 'H'
          ? [[ox + (own[0] ?? 0), at[1]]]
          : kind === 'V'
            ? [[at[0], oy + (own[0] ?? 0)]]
            : Array.from({ length: size / 2 }, (_, index) => [
                ox + (own[index * 2] ?? 0),
                oy + (own[index * 2 + 1] ?? 0),
              ])
      const end = points.at(-1) ?? at
      // Only the first pair after M opens a line; further pairs are drawn to.
      if (kind === 'M' && !from) lines.push([end])
      else if (kind === 'Q' || kind === 'T') {
        // T mirrors the last control point about the current one, or uses the current point if no
        // Q or T came just before.
        const through: Point = kind === 'Q' ? (points[0] ?? at) : bend ? [2 * at[0] - bend[0], 2 * at[1] - bend[1]] : at
        curve([at, through, end])
        bend = through
      } else if (kind === 'C') curve([at, ...points])
      else lines.at(-1)?.push(end)
      if (kind !== 'Q' && kind !== 'T') bend = undefined
      at = end
    }
  }
  return lines
}

/**
 * Seventeen points make sixteen sides, the last point falling on the first to close the outline.
 */
const ellipse = (cx: number, cy: number, rx: number, ry: number): Point[] =>
  Array.from({ length: 17 }, (_, at) => {
    const turn = (at / 8) * Math.PI
    return [cx + rx * Math.cos(turn), cy + ry * Math.sin(turn)]
  })

/** A stroke's areas: one along each of its lines. */
const strokeOf = (lines: Point[][], width: number) =>
  lines.flatMap((line) =>
    line.slice(1).map((to, at): Point[][] => {
      const from = line[at]!
      const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
      // Dividing by the length makes reach times dx or dy half the width; the 1 avoids dividing by
      // zero when both ends coincide. From 0 0 to 10 0 at width 4, reach is 0.2 and the corners
      // lie at y = 2 and -2.
      const reach = width / 2 / (Math.hypot(dx, dy) || 1)
      const beside = ([x, y]: Point, way: number): Point => [x - way * reach * dy, y + way * reach * dx]
      return [[beside(from, 1), beside(to, 1), beside(to, -1), beside(from, -1), beside(from, 1)]]
    }),
  )

/** The shapes of a drawing made of the parts in `canvas.ts`, the lowest first. */
export function flatShapes(drawing: string): FlatShape[] {
  const shapes: FlatShape[] = []
  const groups: Matrix[] = [kept]
  for (const [tag, name] of drawing.matchAll(/<\/?(\w+)[^>]*>/g)) {
    // The space before the name keeps "width" from matching inside "stroke-width", and "x" inside
    // "rx".
    const text = (field: string) => new RegExp(` ${field}="([^"]*)"`).exec(tag)?.[1]
    const number = (field: string) => Number(text(field)) || 0
    const matrix = product(groups.at(-1) ?? kept, matrixOf(text('transform')))
    if (tag === '</g>') groups.pop()
    else if (name === 'g') groups.push(matrix)
    const [x, y, width, height] = [number('x'), number('y'), number('width'), number('height')]
    // Functions, so that just the outline the tag needs is built. Rounded corners of a rect are
    // ignored.
    const outlines: Record<string, () => Point[][]> = {
      rect: () => [
        [
          [x, y],
          [x + width, y],
          [x + width, y + height],
          [x, y + height],
          [x, y],
        ],
      ],
      circle: () => [ellipse(number('cx'), number('cy'), number('r'), number('r'))],
      ellipse: () => [ellipse(number('cx'), number('cy'), number('rx'), number('ry'))],
      path: () => linesOf(text('d') ?? ''),
    }
    const [a, b, c, d, e, f] = matrix
    const lines = (outlines[name ?? '']?.() ?? []).map((line) =>
      line.map(([x, y]): Point => [a * x + c * y + e, b * x + d * y + f]),
    )
    const opacity = Number(text('opacity') ?? 1)
    const [fill, stroke] = [text('fill'), text('stroke')]
    if (fill) shapes.push({ paint: fill, opacity, areas: [lines] })
    // The stroke lies over the fill, so it is pushed second. Its width grows with the matrix's
    // horizontal scale; a pure rotation leaves it as it is.
    if (stroke)
      shapes.push({ paint: stroke, opacity, areas: strokeOf(lines, number('stroke-width') * Math.hypot(a, b)) })
  }
  return shapes
}
