import type { IncomingHttpHeaders } from 'node:http'
import { shortWait } from './patience'
import { fetchFile, isPlain, openRemote, saveAnswer } from './remoteFile'

/** What is known of a remote file before it is fetched. */
export interface FileVersion {
  size: number
  /**
   * What the server calls this state of the file, byte for byte. Only with it can parts be proven to belong together; a
   * file without one comes in one piece.
   */
  etag?: string
}

/** First and last byte, both included. */
export interface Range {
  start: number
  end: number
}

export async function findVersion(url: string, signal: AbortSignal): Promise<FileVersion> {
  const answer = await openRemote(url, { method: 'HEAD', signal })
  answer.resume()
  const { headers } = answer
  const comesInParts = namesItsBytes(headers) && headers['accept-ranges'] !== 'none' && isPlain(headers)
  return { size: Number(headers['content-length'] ?? 0), etag: comesInParts ? headers.etag : undefined }
}

/** A server that names no version may tell the length of something else, such as what it has compressed. */
export async function findExactSize(url: string) {
  const version = await findVersion(url, AbortSignal.timeout(shortWait)).catch(() => undefined)
  return (version?.etag && version.size) || undefined
}

/**
 * "W/" marks a name that other bytes may bear as well. So may one that is made of the second of the last change, as long
 * as that second lasts.
 */
function namesItsBytes({ etag, date, 'last-modified': modified }: IncomingHttpHeaders) {
  const now = date ? Date.parse(date) : Date.now()
  return etag?.startsWith('"') && (!modified || now - Date.parse(modified) >= 1000)
}

/** Fetches one range into a file of its own. What is not exactly this range of exactly this version is thrown away. */
export async function fetchRange(
  url: string,
  { start, end }: Range,
  { size, etag }: FileVersion,
  file: string,
  onBytes: (received: number) => void,
  signal: AbortSignal,
) {
  if (!etag) {
    await fetchFile(url, file, { signal, onBytes, length: size })
    return
  }
  // A server that holds another version by now sends all of that one instead.
  const wanted = { Range: `bytes=${start}-${end}`, 'If-Range': etag }
  const answer = await openRemote(url, { headers: wanted, signal })
  const { statusCode, headers } = answer
  const isWhole = start === 0 && end === size - 1
  const place = headers['content-range']?.replace('/*', `/${size}`)
  const refusal =
    headers.etag !== etag
      ? '服务器上的文件已更新'
      : (statusCode !== 206 && !isWhole) || !isPlain(headers)
        ? '服务器不支持断点续传'
        : statusCode === 206 && place !== `bytes ${start}-${end}/${size}`
          ? '服务器返回的范围不符'
          : undefined
  if (refusal) {
    answer.destroy()
    throw new Error(refusal)
  }
  await saveAnswer(answer, file, { length: end - start + 1, onBytes, signal })
}
