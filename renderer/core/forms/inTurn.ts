const last = new Map<number, Promise<unknown>>()

/**
 * Changes of one record wait for each other. Where the services take it whole, a change that began before another was
 * stored would undo that one.
 */
export function inTurn<T>(record: number, change: () => Promise<T>): Promise<T> {
  const mine = (last.get(record) ?? Promise.resolve()).then(change)
  const ended = mine
    .catch(() => undefined)
    .finally(() => {
      if (last.get(record) === ended) last.delete(record)
    })
  last.set(record, ended)
  return mine
}
