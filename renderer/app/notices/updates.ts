import { reactive } from 'vue'
import { bus } from '@/core/bus'
import { askDesktop, hear } from '@/core/desktop/desktop'
import { mustConfirm, toast } from '@/core/prompts'
import { hasDrafts } from '@/session/drafts'
import { hasTyped, mayEnd } from '@/session/pages/leaving'
import { lossElsewhere } from '@/session/pages/otherWindows'

export interface UpdateProgress {
  percentage: number
  status?: 'success' | 'warning' | 'exception'
}

/** Hears how an update fares, and drives it on. `hide` takes away what shows its progress. */
export function followUpdates(hide: () => void): UpdateProgress {
  const progress = reactive<UpdateProgress>({ percentage: 0 })
  let isFetching = false

  /** It ends the program. Who stays with what they have typed is told of the update again when they go on. */
  async function install() {
    // An installer that was fetched before is ready at once: the question would lie below its progress.
    if (hasTyped() || hasDrafts() || (await lossElsewhere()).length) hide()
    if (await mayEnd({ endsRented: true, endsDrafts: true })) await askDesktop('confirm-update')
    else isFetching = false
  }

  hear('update-msg', ({ state, msg }) => {
    progress.status = state === -1 ? 'exception' : undefined
    if (state === -1) console.error(msg)
    // Every change of address asks for an update: the one that is being fetched is no news.
    if (state === 1 && !isFetching) bus.emit('updateNotice', false)
    if (state === 3 || state === -1) isFetching = state === 3
    if (state === 3) progress.percentage = Number((msg as { percent: number }).percent.toFixed(1))
    if (state === 4) {
      progress.status = 'success'
      void install()
    }
  })
  hear('hot-update-status', ({ status }) => {
    if (status === 'finished') toast('success', '热更新成功')
  })

  // The download manager's tasks travel on these two channels as well.
  hear('download-progress', (report) => {
    if (typeof report === 'string') progress.percentage = Number(report)
  })
  hear('download-error', (report) => {
    if (report === true) Object.assign(progress, { percentage: 40, status: 'exception' })
  })
  hear('download-paused', async () => {
    progress.status = 'warning'
    await mustConfirm('下载由于未知原因被中断！', { confirmButtonText: '重试' })
    await askDesktop('start-download', {})
  })
  hear('download-done', ({ filePath }) => {
    progress.status = 'success'
    void askDesktop('open-file', { filePath })
  })
  return progress
}
