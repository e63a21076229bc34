import { basename, dirname, extname, join } from 'node:path'
import type { DownloadRequest } from '#contract/channels'
import type { DownloadTask } from '#contract/downloads'
import { fittingPath, plainName } from './fileNames'

export const MiB = 1024 * 1024
export const usualChunk = 5 * MiB

/** The record of a new download. The asking page's own fields travel along and come back in every message. */
export function newTask(request: DownloadRequest): DownloadTask {
  const { url, targetPath } = request
  const fileExt = extname(url)
  const fileName = plainName(request.fileName || basename(url, fileExt))
  const finalName = plainName(decodeURIComponent(request.fileName || fileName + fileExt))
  return {
    ...request,
    url,
    targetPath,
    chunkSize: request.chunkSize || usualChunk,
    concurrent: request.concurrent || 3,
    fileName,
    fileExt,
    finalName,
    finalPath: fittingPath(join(targetPath, finalName)),
    tempDir: fittingPath(join(dirname(targetPath), 'chunks', `.${fileName}_temp_chunks`), '_temp_chunks'),
    isPaused: false,
    pendingChunks: [],
    status: 'start',
    totalSize: request.totalSize ?? 0,
    speed: 0,
    totalLoaded: request.totalLoaded ?? 0,
    chunkLength: request.chunkLength ?? 0,
  }
}

/** Records tell a file's size in bytes or in megabytes with two decimals, or not at all. */
export function sizeAgrees(told: unknown, bytes: number) {
  const size = Number.parseFloat(String(told))
  return !(size > 0) || size === bytes || size.toFixed(2) === (bytes / MiB).toFixed(2)
}
