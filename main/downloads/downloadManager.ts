import type { DownloadRequest, PageMessageName, PageMessagePayload } from '#contract/channels'
import type { DownloadReply } from '#contract/downloads'
import { ChunkedDownload } from './chunkedDownload'

const unfinished = new Set(['start', 'downloading', 'pause'])
const mostUnfinished = 3
const progressEvery = 100

type Tell = <N extends PageMessageName>(channel: N, payload: PageMessagePayload<N>) => void

/** Holds the downloads that the pages asked for, in the order of asking, and starts the next one when a run ends. */
export class DownloadManager {
  readonly #downloads = new Map<string, ChunkedDownload>()
  /** Empty as soon as any run ends: after a start by hand, a waiting download may run beside the started one. */
  #running?: ChunkedDownload
  readonly #tell: Tell

  constructor(tell: Tell) {
    this.#tell = tell
  }

  addDownload(request: DownloadRequest): DownloadReply {
    const key = request.fileName
    const known = this.#downloads.get(key)
    if (known && known.task.status !== 'success') return { code: 500, message: '文件已在下载中' }
    const open = [...this.#downloads.values()].filter(({ task }) => unfinished.has(task.status))
    if (open.length >= mostUnfinished) return { code: 400, message: '下载数量超过3个' }
    const download = new ChunkedDownload(request)
    // A file asked for again goes to the end.
    this.#downloads.delete(key)
    this.#downloads.set(key, download)
    if (!this.#running) this.#start(download)
    return { code: 200, message: '开始下载' }
  }

  /** Takes up, paused, what an earlier run of the application left. What is held already goes on undisturbed. */
  addCache(records: DownloadRequest[]) {
    for (const record of records.filter(({ fileName }) => !this.#downloads.has(fileName))) {
      const download = new ChunkedDownload(record)
      download.pauseDownload()
      this.#downloads.set(record.fileName, download)
      // The application was cut off when the file had arrived, and no page had noted that yet.
      if (!download.isFileExists()) continue
      download.task.status = 'success'
      this.#tell('download-success', download.task)
    }
    if (this.#downloads.size) this.updateDownload()
  }

  pauseDownload(name: string) {
    this.#find(name)?.pauseDownload()
  }

  /** Continues a paused download, starts a waiting one or tries a failed one again: the running one makes room. */
  resumeDownload(name: string) {
    const download = this.#find(name)
    if (!download) return
    this.#running?.pauseDownload()
    this.#start(download, true)
  }

  /** What was fetched stays on disk, in case the file is asked for again. */
  removeDownload(name: string) {
    const download = this.#find(name)
    if (!download) return
    download.pauseDownload()
    this.#downloads.delete(download.task.fileName)
  }

  updateDownload() {
    this.#tell('update-attachment', new Map([...this.#downloads].map(([key, { task }]) => [key, task])))
  }

  #find(name: string) {
    return [...this.#downloads.values()].find(({ task }) => task.finalName === name)
  }

  #start(download: ChunkedDownload, resume = false) {
    download.task.status = 'downloading'
    this.#running = download
    void this.#run(download, resume)
  }

  async #run(download: ChunkedDownload, resume: boolean) {
    const { task } = download
    let waiting: NodeJS.Timeout | undefined
    const tellProgress = () => {
      waiting = undefined
      this.#tell('download-progress', task)
    }
    try {
      const outcome = await download.download(() => (waiting ??= setTimeout(tellProgress, progressEvery)), resume)
      clearTimeout(waiting)
      if (outcome === 'saved') tellProgress()
      this.#running = undefined
      if (outcome === 'failed') task.status = 'error'
      if (outcome === 'saved' || outcome === 'was there') task.status = 'success'
      if (outcome === 'saved') this.#tell('download-success', task)
      this.#startNext()
      this.updateDownload()
    } catch (error) {
      console.error(error)
      this.#running = undefined
      task.status = 'error'
      this.updateDownload()
      this.#tell('download-error', task)
    }
  }

  #startNext() {
    const next = [...this.#downloads.values()].find(({ task }) => task.status === 'start')
    if (next) this.#start(next)
  }
}
