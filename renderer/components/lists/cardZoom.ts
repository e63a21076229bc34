/**
 * The zoom at which cards fill a row: with more than half a card's place left over they shrink and one more fits in,
 * else they grow into it. Nothing when not even one fits.
 */
export function fitZoom(width: number, place: number, reserve = 0) {
  const count = Math.floor(width / place)
  const rest = (width % place) - reserve
  if (!count) return undefined
  return rest > place / 2 ? 1 - (place - rest) / count / place : 1 + rest / count / place
}
