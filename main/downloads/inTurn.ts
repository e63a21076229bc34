const lastWork = new Map<string, Promise<unknown>>()

/** Work for the same key is done one after another, whatever became of the work before. */
export async function inTurn<T>(key: string, work: () => Promise<T>) {
  const turn = (lastWork.get(key) ?? Promise.resolve()).then(work, work)
  lastWork.set(key, turn)
  try {
    return await turn
  } finally {
    if (lastWork.get(key) === turn) lastWork.delete(key)
  }
}
