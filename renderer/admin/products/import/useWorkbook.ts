import { onUnmounted } from 'vue'
import { openWorker } from '@/core/openWorker'
import type { PreviewRow } from './previewRows'
import type { Answer, Question } from './workbookWorker'

/** Reads workbooks beside the page, for as long as the calling component lives. */
export function useWorkbook() {
  const over = new AbortController()
  onUnmounted(() => over.abort())
  let reader: ReturnType<typeof openWorker<Question>> | undefined

  async function answerTo(question: Question) {
    reader ??= openWorker(new Worker(new URL('./workbookWorker.ts', import.meta.url), { type: 'module' }), over.signal)
    const answer = await reader<Answer>(question)
    const count = 'count' in answer ? answer.count : 0
    const rows: PreviewRow[] = []
    while (rows.length < count) rows.push(...(await reader<PreviewRow[]>({ from: rows.length })))
    return { rows, answer }
  }

  let last: Promise<unknown> = Promise.resolve()
  /** Gives the answer, and the rows that it counts. The worker holds only those of its latest answer: questions wait. */
  function ask(question: Question) {
    const mine = last.then(() => answerTo(question))
    last = mine.catch(() => undefined)
    return mine
  }
  return { ask, gone: over.signal }
}
