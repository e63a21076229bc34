import { createWriteStream } from 'node:fs'
import http, { type IncomingHttpHeaders, type IncomingMessage } from 'node:http'
import https from 'node:https'
import { dirname } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { createBrotliDecompress, createGunzip, createInflate } from 'node:zlib'
import { ArrivingFile } from './arrivingFile'
import { longestSilence } from './patience'
import { ensureRoom } from './room'

interface Question {
  method?: 'GET' | 'HEAD'
  headers?: Record<string, string>
  signal?: AbortSignal
}

/** Asks for an address and goes where it leads. Whatever is no success fails, and so does a part that nobody asked for. */
export async function openRemote(address: string, question: Question = {}, redirects = 5): Promise<IncomingMessage> {
  const answer = await ask(address, question)
  const { statusCode = 0, headers } = answer
  const isAskedFor = statusCode !== 206 || question.headers?.Range
  if (statusCode >= 200 && statusCode < 300 && isAskedFor) return answer
  answer.destroy()
  if (statusCode < 300 || statusCode >= 400 || !headers.location || !redirects) throw new Error(`HTTP ${statusCode}`)
  return openRemote(new URL(headers.location, address).href, question, redirects - 1)
}

function ask(address: string, question: Question): Promise<IncomingMessage> {
  const headers = { 'User-Agent': 'Mozilla/5.0', 'Accept-Encoding': 'identity', ...question.headers }
  const { request } = address.startsWith('https:') ? https : http
  return new Promise((resolve, reject) => {
    let waitingFor: { destroy: (error: Error) => unknown }
    const asked = request(address, { ...question, headers, timeout: longestSilence }, (answer) => {
      waitingFor = answer
      resolve(answer)
    })
    waitingFor = asked
    asked.on('timeout', () => waitingFor.destroy(new Error('服务器没有响应')))
    asked.on('error', (error: NodeJS.ErrnoException) => {
      // The server may end an idle connection in the very moment it is used again.
      const again =
        waitingFor === asked && asked.reusedSocket && error.code === 'ECONNRESET' && !question.signal?.aborted
      if (again) resolve(ask(address, question))
      else reject(error)
    })
    asked.end()
  })
}

const decoders = new Map<string, (() => NodeJS.ReadWriteStream) | undefined>([
  ['gzip', createGunzip],
  ['x-gzip', createGunzip],
  ['deflate', createInflate],
  ['br', createBrotliDecompress],
  // Not every Node.js can undo it.
  ['zstd', undefined],
])

/** Asked for plain, some servers still send what they store compressed. Others name the encoding of a text there. */
const compressionsOf = ({ 'content-encoding': encodings = '' }: IncomingHttpHeaders) =>
  encodings
    .toLowerCase()
    .split(/[\s,]+/)
    .filter((encoding) => decoders.has(encoding))

export const isPlain = (headers: IncomingHttpHeaders) => !compressionsOf(headers).length

/** What was done last is undone first. */
const decodersFor = ({ headers }: IncomingMessage) =>
  compressionsOf(headers)
    .toReversed()
    .map((compression) => {
      const decoder = decoders.get(compression)
      if (!decoder) throw new Error('服务器使用了未知的压缩格式')
      return decoder()
    })

interface Saving {
  /** How many bytes must arrive, or come out of what was sent compressed. Else the answer itself has to tell its end. */
  length?: number
  onBytes?: (received: number) => void
  signal?: AbortSignal
}

const otherLength = '收到的数据长度不符'

/** Saves an answer as a file. Under that name there is either all of it or what was there before. */
export async function saveAnswer(answer: IncomingMessage, file: string, { length, onBytes, signal }: Saving = {}) {
  const isExact = length !== undefined && isPlain(answer.headers)
  const arriving = new ArrivingFile(file)
  const output = createWriteStream(arriving.part, { highWaterMark: 4 * 1024 * 1024 })
  let received = 0
  answer.on('data', (bytes: Buffer) => {
    received += bytes.length
    onBytes?.(received)
    // A server that never ends would fill the disk.
    if (isExact && received > length) answer.destroy(new Error(otherLength))
  })
  try {
    await pipeline([answer, ...decodersFor(answer), output])
    if (!tellsItsEnd(answer) && length === undefined) throw new Error('服务器未提供文件大小')
    if (length !== undefined && received !== length && output.bytesWritten !== length) throw new Error(otherLength)
    await arriving.land(file, signal)
  } catch (error) {
    answer.destroy()
    output.destroy()
    // What is still being written would otherwise reach the file of the next try.
    if (!output.closed) await new Promise<void>((closed) => output.once('close', closed))
    await arriving.drop()
    throw error
  }
}

/** Nobody on the way can change what comes from there. */
export function isTrustworthy(address: string) {
  const { protocol, hostname } = new URL(address)
  return protocol === 'https:' || ['localhost', '127.0.0.1', '[::1]'].includes(hostname)
}

export async function fetchFile(address: string, file: string, saving: Saving = {}) {
  const answer = await openRemote(address, { signal: saving.signal })
  // One that breaks off during the next question is found broken when it is saved.
  answer.on('error', () => {})
  await ensureRoom(dirname(file), Number(answer.headers['content-length'] ?? 0)).catch((error: unknown) => {
    answer.destroy()
    throw error
  })
  await saveAnswer(answer, file, saving)
}

/** Without either of these, a connection that was cut looks like the end of the file. */
const tellsItsEnd = ({ headers }: IncomingMessage) => Boolean(headers['content-length'] ?? headers['transfer-encoding'])
