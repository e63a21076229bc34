/** A picture as points, row by row, each with its red, green, blue and opacity. */
export interface Points {
  width: number
  height: number
  data: ArrayLike<number>
}

export type Colour = [red: number, green: number, blue: number]

/**
 * How a picture looks: which way lines run in each part of it. Things of one kind look much alike, whatever their colours
 * and sizes.
 */
export interface Look {
  /** Height by width. */
  ratio: number
  lines: Float64Array
  points: Points
}

/** As shares of a picture's width and height. */
interface Frame {
  left: number
  top: number
  across: number
  down: number
}
const whole: Frame = { left: 0, top: 0, across: 1, down: 1 }

const side = 48
const parts = 6
const ways = 4

const distance = ({ data }: Points, at: number, [red, green, blue]: Colour) =>
  Math.hypot(data[at * 4]! - red, data[at * 4 + 1]! - green, data[at * 4 + 2]! - blue)
const colourAt = ({ data }: Points, at: number): Colour => [data[at * 4]!, data[at * 4 + 1]!, data[at * 4 + 2]!]

/** What a frame holds, as many points across as down. */
function within({ width, height, data }: Points, { left, top, across, down }: Frame): Points {
  const points = new Float32Array(side * side * 4)
  // Thin lines would be missed by a single one of the picture's points: each stands for two across and two down.
  const places = (from: number, share: number, length: number) =>
    Array.from({ length: 2 * side }, (_, at) => Math.floor((from + ((at + 0.5) / side / 2) * share) * length))
  const columns = places(left, across, width)
  places(top, down, height).forEach((row, y) =>
    columns.forEach((column, x) => {
      const [from, to] = [(row * width + column) * 4, ((y >> 1) * side + (x >> 1)) * 4]
      for (let channel = 0; channel < 3; channel++) points[to + channel]! += data[from + channel]! / 4
    }),
  )
  return { width: side, height: side, data: points }
}

/** The frame around all that can't be reached from the edges without a step in the colours. */
export function standingOut(picture: Points): Frame {
  const points = within(picture, whole)
  const isGround = new Uint8Array(side * side)
  const ground: number[] = []
  function add(at: number) {
    if (isGround[at]) return
    isGround[at] = 1
    ground.push(at)
  }
  for (let at = 0; at < side; at++) [at, side * (side - 1) + at, side * at, side * at + side - 1].forEach(add)
  // It grows while it is gone through. What lies beyond the edges is ground itself.
  for (const at of ground) {
    const colour = colourAt(points, at)
    for (const next of [at - side, at + side, at - 1, at + 1])
      if (isGround[next] === 0 && distance(points, next, colour) < 14) add(next)
  }
  const columns = Array<number>(side).fill(0)
  const rows = Array<number>(side).fill(0)
  isGround.forEach((ground, at) => {
    if (ground) return
    columns[at % side]!++
    rows[Math.floor(at / side)]!++
  })
  const extent = (counts: number[]) => {
    const first = counts.findIndex((count) => count > 1)
    return [first / side, (counts.findLastIndex((count) => count > 1) + 1 - first) / side] as const
  }
  const [left, across] = extent(columns)
  const [top, down] = extent(rows)
  return left < 0 || top < 0 ? whole : { left, top, across, down }
}

/** How what a frame holds looks. */
export function lookOf(picture: Points, frame = whole): Look {
  const points = within(picture, frame)
  const ratio = (picture.height * frame.down) / (picture.width * frame.across)
  const greys = Float64Array.from({ length: side * side }, (_, at) => {
    const [red, green, blue] = colourAt(points, at)
    return 0.3 * red + 0.59 * green + 0.11 * blue
  })
  const lines = new Float64Array(parts * parts * ways)
  const partOf = (place: number) => Math.floor((place * parts) / side)
  for (let y = 1; y < side - 1; y++)
    for (let x = 1; x < side - 1; x++) {
      const at = y * side + x
      const [right, down] = [greys[at + 1]! - greys[at - 1]!, greys[at + side]! - greys[at - side]!]
      const step = Math.hypot(right, down)
      if (step < 14) continue
      const way = Math.round((Math.atan2(down / ratio, right) / Math.PI + 1) * ways) % ways
      lines[(partOf(y) * parts + partOf(x)) * ways + way]! += Math.min(step, 40)
    }
  const length = Math.sqrt(lines.reduce((sum, value) => sum + value, 0)) || 1
  return { ratio, lines: lines.map((value) => Math.sqrt(value) / length), points }
}

const mirrored = ({ lines }: Look) =>
  lines.map((_, at) => {
    const [part, way] = [Math.floor(at / ways), at % ways]
    const column = part % parts
    return lines[(part + parts - 1 - 2 * column) * ways + ((ways - way) % ways)]!
  })

/** From 0 for the same look to about 1; things may look to the left or the right. */
export function unlike(one: Look, other: Look) {
  const alike = (lines: Look['lines']) => lines.reduce((sum, value, at) => sum + value * other.lines[at]!, 0)
  const stretched = Math.min(1, Math.abs(Math.log(one.ratio / other.ratio)))
  return 1 - Math.max(alike(one.lines), alike(mirrored(one))) + 0.25 * stretched
}

/** How much of a picture has nearly that colour. */
export function shareOf(colour: Colour, { points }: Look) {
  let sum = 0
  for (let at = 0; at < side * side; at++) sum += Math.max(0, 1 - distance(points, at, colour) / 64)
  return sum / side / side
}
