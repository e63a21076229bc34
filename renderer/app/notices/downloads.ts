import { onScopeDispose, ref } from 'vue'
import type { DownloadTask } from '#contract/downloads'
import { askDesktop, hear } from '@/core/desktop/desktop'
import { storage } from '@/core/storage'
import { reportDownloads } from './finishedDownloads'

const unfinished = ['start', 'downloading', 'pause']

/**
 * The main process's downloads, the newest first. Those that are unfinished are kept here for its next start. `added`
 * is called when a screen has asked for one.
 */
export function followDownloads(added: () => void) {
  const rows = ref<DownloadTask[]>([])

  const keep = () =>
    storage.setRecord(
      'downloadRecord',
      rows.value.filter(({ status }) => unfinished.includes(status)),
    )
  const replace = (task: DownloadTask) =>
    void (rows.value = rows.value.map((row) => (row.finalName === task.finalName ? task : row)))

  hear('add-attachment', added)
  hear('update-attachment', (tasks) => {
    rows.value = [...tasks.values()].toReversed()
    keep()
  })
  // Two channels are shared with the download of an installer.
  hear('download-progress', (task) => {
    if (typeof task === 'string') return
    const { finalName, totalLoaded, totalSize, speed } = task
    const row = rows.value.find((row) => row.finalName === finalName)
    if (!row) return
    const isSizeNew = row.totalSize !== totalSize
    Object.assign(row, { totalLoaded, totalSize, speed })
    // By it the next start knows whether the file has arrived.
    if (isSizeNew) keep()
  })
  hear('download-error', (task) => {
    if (task !== true) replace(task)
  })
  hear('download-success', replace)
  onScopeDispose(keep)
  askDesktop('download-record', storage.record('downloadRecord') ?? []).catch(console.error)
  void reportDownloads()
  return rows
}
