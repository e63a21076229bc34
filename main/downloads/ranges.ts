import type { IncomingHttpHeaders } from 'node:http'
import { openRemote, saveAnswer } from './remoteFile'

/** What tells one state of a remote file from another. */
export interface FileVersion {
  size: number
  etag?: string
  modified?: string
}

/** First and last byte, both included. */
export interface Range {
  start: number
  end: number
}

const marks = (headers: IncomingHttpHeaders) => ({ etag: headers.etag, modified: headers['last-modified'] })

export async function findVersion(url: string, signal: AbortSignal): Promise<FileVersion> {
  const { headers } = await openRemote(url, { method: 'HEAD', signal })
  return { size: Number(headers['content-length'] ?? 0), ...marks(headers) }
}

/** Fetches one range into a file of its own. What is not exactly this range of exactly this file is thrown away. */
export async function fetchRange(
  url: string,
  { start, end }: Range,
  version: FileVersion,
  file: string,
  onBytes: (received: number) => void,
  signal: AbortSignal,
) {
  const answer = await openRemote(url, { headers: { Range: `bytes=${start}-${end}` }, signal })
  const { statusCode, headers } = answer
  const isWhole = start === 0 && end === version.size - 1
  const place = headers['content-range']?.replace('/*', `/${version.size}`)
  const { etag, modified } = marks(headers)
  const refusal =
    statusCode !== 206 && !isWhole
      ? '服务器不支持断点续传'
      : place && place !== `bytes ${start}-${end}/${version.size}`
        ? '服务器返回的范围不符'
        : differ(etag, version.etag) || differ(modified, version.modified)
          ? '服务器上的文件已更新'
          : undefined
  if (refusal) {
    answer.destroy()
    throw new Error(refusal)
  }
  await saveAnswer(answer, file, { length: end - start + 1, onBytes })
}

const differ = (now?: string, before?: string) => Boolean(now && before && now !== before)
