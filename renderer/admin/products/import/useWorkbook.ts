import { onUnmounted } from 'vue'
import type { PreviewRow } from './previewRows'
import type { Answer, Part, Question } from './workbookWorker'

/** Reads workbooks beside the page, for as long as the calling component lives. */
export function useWorkbook() {
  const over = new AbortController()
  onUnmounted(() => over.abort())
  let worker: Worker | undefined

  /** Gives the answer, with the rows that came before it. Fails when the worker can't work, or is no longer wanted. */
  const ask = (question: Question) =>
    new Promise<{ rows: PreviewRow[]; answer: Answer }>((resolve, reject) => {
      if (!worker) {
        worker = new Worker(new URL('./workbookWorker.ts', import.meta.url), { type: 'module' })
        over.signal.addEventListener('abort', () => worker?.terminate())
      }
      const { port1, port2 } = new MessageChannel()
      const rows: PreviewRow[] = []
      port1.addEventListener('message', ({ data }: MessageEvent<Part>) => {
        if ('rows' in data) {
          rows.push(...data.rows)
          return
        }
        port1.close()
        resolve({ rows, answer: data })
      })
      port1.start()
      worker.addEventListener('error', reject, { once: true })
      over.signal.addEventListener('abort', reject, { once: true })
      worker.postMessage(question, [port2])
    })
  return { ask, gone: over.signal }
}
