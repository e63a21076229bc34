/**
 * Gives what asks a worker, each question with a port for its answer. That fails when the worker can't work, or is no longer
 * wanted.
 */
export function openWorker<Question>(worker: Worker, gone: AbortSignal) {
  gone.addEventListener('abort', () => worker.terminate())
  return async <Answer>(question: Question) => {
    const { port1, port2 } = new MessageChannel()
    const asked = new AbortController()
    const { signal } = asked
    try {
      return await new Promise<Answer>((resolve, reject) => {
        port1.addEventListener('message', ({ data }) => resolve(data as Answer))
        port1.start()
        worker.addEventListener('error', reject, { signal })
        gone.addEventListener('abort', reject, { signal })
        worker.postMessage(question, [port2])
      })
    } finally {
      port1.close()
      asked.abort()
    }
  }
}
