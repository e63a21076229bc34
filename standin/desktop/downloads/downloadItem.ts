import { EventEmitter } from 'node:events'
import { copyFile, rename, rm } from 'node:fs/promises'
import { guard } from '../missing'

interface About {
  url: string
  fileName: string
  /** 0 when nobody knows. */
  totalBytes: number
}

/** What the one who fetches the file can do on request. */
interface Controls {
  cancel(): void
  pause?(): void
  resume?(): void
}

const updateEvery = 100

/** One file on its way, as the main process sees it. Who fetches it tells how far it is. */
export class DownloadItem extends EventEmitter {
  savePath = ''
  readonly #about: About
  readonly #controls: Controls
  readonly #startTime = Date.now() / 1000
  #state: 'progressing' | 'completed' | 'cancelled' | 'interrupted' = 'progressing'
  #received = 0
  #paused = false
  #told = 0

  constructor(about: About, controls: Controls) {
    super()
    this.#about = about
    this.#controls = controls
  }

  getURL() {
    return this.#about.url
  }

  getURLChain() {
    return [this.#about.url]
  }

  getFilename() {
    return this.#about.fileName
  }

  getTotalBytes() {
    return this.#about.totalBytes
  }

  getReceivedBytes() {
    return this.#received
  }

  getStartTime() {
    return this.#startTime
  }

  getState() {
    return this.#state
  }

  getSavePath() {
    return this.savePath
  }

  setSavePath(path: string) {
    this.savePath = path
  }

  isPaused() {
    return this.#paused
  }

  canResume() {
    return this.#controls.resume !== undefined && (this.#paused || this.#state === 'interrupted')
  }

  pause() {
    this.#controls.pause?.()
    this.#paused = true
    this.#tell()
  }

  resume() {
    this.#paused = false
    this.#state = 'progressing'
    this.#controls.resume?.()
  }

  cancel() {
    this.#controls.cancel()
    this.end('cancelled')
  }

  /** More has arrived. */
  receive(received: number, total = this.#about.totalBytes) {
    this.#received = received
    this.#about.totalBytes = total
    if (Date.now() - this.#told > updateEvery) this.#tell()
  }

  /** The connection broke: it ends only if nobody continues it. */
  interrupt() {
    if (this.#state !== 'progressing') return
    this.#state = 'interrupted'
    this.emit('updated', {}, 'interrupted')
  }

  /** Everything is there, in a file that now takes its place. */
  async complete(file: string) {
    this.#tell()
    await rename(file, this.savePath).catch(async () => {
      await copyFile(file, this.savePath)
      await rm(file)
    })
    this.end('completed')
  }

  end(state: 'completed' | 'cancelled' | 'interrupted') {
    if (this.#state === 'completed' || this.#state === 'cancelled') return
    this.#state = state
    this.emit('done', {}, state)
  }

  #tell() {
    this.#told = Date.now()
    this.emit('updated', {}, 'progressing')
  }
}
guard('DownloadItem', DownloadItem.prototype)
