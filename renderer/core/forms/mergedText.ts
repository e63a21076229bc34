const linesOf = (text: unknown) => (typeof text === 'string' && text ? text.split(/\r?\n/) : [])

/** How a text came about from the lines of another one: which it has kept, and what it has put before each, or behind all. */
function changeOf(before: string[], after: string[]) {
  /** How many lines the rests that begin there have in common, in their order. */
  const common = Array.from({ length: before.length + 1 }, () => Array<number>(after.length + 1).fill(0))
  for (let row = before.length - 1; row >= 0; row--)
    for (let column = after.length - 1; column >= 0; column--)
      common[row]![column] =
        before[row] === after[column]
          ? common[row + 1]![column + 1]! + 1
          : Math.max(common[row + 1]![column]!, common[row]![column + 1]!)
  const kept = new Set<number>()
  const added = Array.from({ length: before.length + 1 }, (): string[] => [])
  let [row, column, place] = [0, 0, 0]
  while (column < after.length) {
    if (row < before.length && before[row] === after[column]) {
      kept.add(row)
      place = ++row
      column++
    } else if (row === before.length || common[row]![column + 1]! >= common[row + 1]![column]!) {
      added[place]!.push(after[column++]!)
    } else row++
  }
  return { kept, added }
}

/**
 * What two have made of a text, line by line: what either has added is there, and what either has taken away is gone. Of a
 * line that both have changed both versions stay; equal ones count once.
 */
export function mergedText(before: unknown, mine: unknown, theirs: unknown) {
  const lines = linesOf(before)
  const [own, other] = [changeOf(lines, linesOf(mine)), changeOf(lines, linesOf(theirs))]
  return other.added
    .flatMap((added, place) => [
      ...added,
      ...own.added[place]!.filter((line) => !added.includes(line)),
      ...(own.kept.has(place) && other.kept.has(place) ? [lines[place]!] : []),
    ])
    .join('\n')
}
