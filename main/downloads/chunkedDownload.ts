import { mkdir } from 'node:fs/promises'
import type { DownloadRequest } from '#contract/channels'
import { placeOf } from './arrivingFile'
import { chunkFile, keepChunksOf, sizeOf, sizeOfChunks } from './chunkFolder'
import { MiB, newTask } from './downloadTask'
import { inTurn } from './inTurn'
import { startJoining } from './joining'
import { removeFolder } from './moving'
import { fetchRange, type FileVersion, findVersion, type Range } from './ranges'
import { ensureRoom } from './room'
import { findSaved } from './savedFile'
import { speedometer } from './speedometer'

const mergeTries = 3

interface Chunk extends Range {
  index: number
}

interface Run {
  signal: AbortSignal
  onProgress: () => void
  /** It was paused before. */
  goesOn: boolean
}

type Outcome = 'saved' | 'was there' | 'paused' | 'failed'

class MergeFailure extends Error {}

/**
 * Fetches one file in ranges. Each lies in a file of its own until all are there and are joined, so a download that was
 * paused, failed or cut off by the end of the application goes on from what it has.
 */
export class ChunkedDownload {
  /** What the pages see of it. */
  readonly task
  #abort = new AbortController()
  /** What the server has, as the latest run found it. */
  #version: FileVersion = { size: 0 }

  constructor(request: DownloadRequest) {
    this.task = newTask(request)
  }

  /** Runs that share a folder of chunks wait for each other. */
  async download(onProgress: () => void, resume = false) {
    const goesOn = resume && this.task.isPaused
    if (goesOn) this.task.isPaused = false
    if (!this.task.isPaused && this.#abort.signal.aborted) this.#abort = new AbortController()
    const run = { signal: this.#abort.signal, onProgress, goesOn }
    return inTurn(placeOf(this.task.tempDir), () => this.#run(run))
  }

  pauseDownload() {
    const { task } = this
    if (task.isPaused) return
    task.isPaused = true
    task.status = 'pause'
    task.speed = 0
    this.#abort.abort()
  }

  async #run(run: Run, mergesLeft = mergeTries): Promise<Outcome> {
    this.task.lacksRoom = false
    if (this.isFileExists()) return 'was there'
    try {
      return await this.#fetch(run)
    } catch (error) {
      if (run.signal.aborted) return 'paused'
      const { message, code } = error as NodeJS.ErrnoException
      console.error(`下载失败：${message}`)
      this.task.lacksRoom = code === 'ENOSPC'
      return error instanceof MergeFailure && mergesLeft > 1 ? this.#run(run, mergesLeft - 1) : 'failed'
    }
  }

  async #fetch(run: Run): Promise<Outcome> {
    const { url, chunkSize, tempDir, targetPath, finalPath } = this.task
    await mkdir(tempDir, { recursive: true })
    await mkdir(targetPath, { recursive: true })
    const size = await this.getFileTotalSize(run.signal)
    await keepChunksOf({ url, chunkSize, ...this.#version }, tempDir)
    this.task.chunkLength = Math.ceil(size / this.#chunkSize)
    const told = `${(size / MiB).toFixed(2)}MB`
    console.log(run.goesOn ? `恢复下载，总大小：${told}` : `文件总大小：${told}，共 ${this.task.chunkLength} 个切片`)
    const joining = await startJoining(finalPath).catch(because('文件合并失败', MergeFailure))
    try {
      // Only now has gone what a killed run left of the whole. The parts stay until that is there.
      await ensureRoom(targetPath, 2 * size - (await sizeOfChunks(tempDir)))
      await this.downloadChunksConcurrently(run, joining.add)
      if (run.signal.aborted) return 'paused'
      this.task.finalPath = await joining.finish(run.signal).catch(because('文件合并失败', MergeFailure))
    } finally {
      await joining.end()
    }
    await removeFolder(tempDir).catch(console.error)
    console.log(`下载完成，保存至：${targetPath}`)
    return 'saved'
  }

  /**
   * A file of this name is taken for this one, unless it is neither as large as its record tells nor as the server did. The
   * task then tells its place and size.
   */
  isFileExists() {
    const { finalPath, fileSize, totalSize } = this.task
    const saved = findSaved(finalPath, fileSize) ?? (totalSize ? findSaved(finalPath, totalSize) : undefined)
    if (saved) Object.assign(this.task, { totalSize: saved.size, finalPath: saved.path })
    return Boolean(saved)
  }

  async getFileTotalSize(signal: AbortSignal) {
    this.#version = await findVersion(this.task.url, signal).catch(because('获取文件大小失败'))
    const { size } = this.#version
    if (!size) throw new Error('文件大小为0，无法下载')
    this.task.totalSize = size
    return size
  }

  /** Without a name for its version, the file can only come in one piece. */
  get #chunkSize() {
    const { size, etag } = this.#version
    return etag ? this.task.chunkSize : size
  }

  /** The ranges that are fetched together. A list of all would hold up the application where there are very many. */
  calculateChunks(first: number) {
    const { concurrent, chunkLength } = this.task
    const chunkSize = this.#chunkSize
    return Array.from({ length: Math.min(concurrent, chunkLength - first) }, (_, offset): Chunk => {
      const index = first + offset
      const start = index * chunkSize
      return { index, start, end: Math.min(start + chunkSize, this.#version.size) - 1 }
    })
  }

  async downloadChunksConcurrently({ signal, onProgress }: Run, onChunk: (file: string) => void) {
    const { task } = this
    const present: number[] = []
    task.totalLoaded = 0
    task.speed = 0
    const received = speedometer()
    const report = (index: number, bytes: number, isNew = true) => {
      const more = bytes - (present[index] ?? 0)
      present[index] = bytes
      task.totalLoaded += more
      if (isNew) task.speed = received(more)
      onProgress()
    }
    for (let first = 0; first < task.chunkLength && !signal.aborted; first += task.concurrent) {
      const group = this.calculateChunks(first)
      // All of them end before a failure is told: the next run must find nobody writing.
      const ends = await Promise.allSettled(group.map((chunk) => this.downloadChunk(chunk, report, signal)))
      const failed = ends.find((end) => end.status === 'rejected')
      if (failed) throw failed.reason
      if (!signal.aborted) group.forEach(({ index }) => onChunk(chunkFile(task.tempDir, index)))
    }
  }

  async downloadChunk(
    { index, ...range }: Chunk,
    report: (index: number, bytes: number, isNew?: boolean) => void,
    signal: AbortSignal,
  ) {
    const { task } = this
    const file = chunkFile(task.tempDir, index)
    const length = range.end - range.start + 1
    if ((await sizeOf(file)) === length) {
      report(index, length, false)
      return
    }
    const onBytes = (bytes: number) => {
      if (!signal.aborted) report(index, bytes)
    }
    task.pendingChunks.push(index)
    try {
      await fetchRange(task.url, range, this.#version, file, onBytes, signal).catch(because(`切片 ${index} 下载失败`))
    } finally {
      task.pendingChunks = task.pendingChunks.filter((pending) => pending !== index)
    }
  }
}

/** Says in what a failure ended. Its code stays. */
function because(what: string, Kind: new (text: string, options: ErrorOptions) => Error = Error) {
  return (reason: NodeJS.ErrnoException): never => {
    throw Object.assign(new Kind(`${what}：${reason.message}`, { cause: reason }), { code: reason.code })
  }
}
