import { drawingAt } from '../../pictures/gallery'
import type { Points } from '../../pictures/look'
import { likeliest, mirrored, overlapping, piecesOf, squaresOf } from '../../pictures/recognise'
import { sketch } from '../../pictures/sketch'
import type { Material } from '../publishing/records'

/** Answers the same question once. */
export function remembered<Answer>(answer: (question: string) => Answer) {
  const known = new Map<string, Answer>()
  return (question: string) => {
    if (!known.has(question)) known.set(question, answer(question))
    return known.get(question)!
  }
}

const [few, many] = [12, 24]
/** Goods' pictures from afar; the closer look is only for the few that are left. */
const seenIn = (squares: number, points: number) =>
  remembered((address) => overlapping(squaresOf(sketch(drawingAt(address) ?? '', points), 2 * squares)))
const roughly = seenIn(few, 72)
const turned = remembered((address) => mirrored(roughly(address)))
const closely = seenIn(many, 144)

/** Drawing goods takes longest: so many are looked at. */
const atMost = 400
/** So far may a piece's colours be from those of the whole, on average. */
const sure = 12

function grouped<T>(all: Iterable<T>, by: (one: T) => string) {
  const groups = new Map<string, T[]>()
  for (const one of all) {
    const group = groups.get(by(one))
    if (group) group.push(one)
    else groups.set(by(one), [one])
  }
  return groups
}

/** Goods whose own picture this is, or a piece of it. */
export function recognised(picture: Points, goods: Material[]) {
  const byPicture = grouped(goods, ({ pictures }) => pictures[0] ?? '')
  // Things of one shape and colour look nearly alike, but for their side: one tells whether the others are worth a look.
  const kinds = grouped(byPicture.keys(), (address) => /goods\/\w+-\w+/.exec(address)?.[0] ?? address)
  const sides = [...kinds.values()].flatMap((kind) => [roughly, turned].map((seen) => ({ kind, seen })))
  const pieces = piecesOf(picture, few)
  const likelyKinds = likeliest(pieces, sides, ({ kind, seen }) => seen(kind[0] ?? ''), 40)
  const addresses = [...new Set(likelyKinds.flatMap(({ one }) => one.kind))].slice(0, atMost)
  const likely = likeliest(pieces, addresses, roughly, 40).map(({ one }) => one)
  return likeliest(piecesOf(picture, many), likely, closely, 40, sure).flatMap(({ one }) => byPicture.get(one) ?? [])
}
