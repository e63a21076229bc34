import { createWriteStream } from 'node:fs'
import { rename, rm } from 'node:fs/promises'
import http, { type IncomingMessage } from 'node:http'
import https from 'node:https'
import { pipeline } from 'node:stream/promises'

interface Question {
  method?: 'GET' | 'HEAD'
  headers?: Record<string, string>
  signal?: AbortSignal
}

/** Asks for an address and goes where it leads. Whatever is no success fails. */
export function openRemote(address: string, question: Question = {}, redirects = 5): Promise<IncomingMessage> {
  const headers = { 'User-Agent': 'Mozilla/5.0', 'Accept-Encoding': 'identity', ...question.headers }
  return new Promise((resolve, reject) => {
    const { request } = address.startsWith('https:') ? https : http
    const asked = request(address, { ...question, headers }, (answer) => {
      const { statusCode = 0, headers } = answer
      const isSuccess = statusCode >= 200 && statusCode < 300
      if (!isSuccess) answer.resume()
      if (isSuccess) resolve(answer)
      else if (statusCode < 400 && headers.location && redirects)
        resolve(openRemote(new URL(headers.location, address).href, question, redirects - 1))
      else reject(new Error(`HTTP ${statusCode}`))
    })
    asked.on('error', (error: NodeJS.ErrnoException) => {
      // The server may end an idle connection in the very moment it is used again.
      const again = asked.reusedSocket && error.code === 'ECONNRESET' && !question.signal?.aborted
      if (again) resolve(openRemote(address, question, redirects))
      else reject(error)
    })
    asked.end()
  })
}

interface Saving {
  /** How many bytes there must be. Else the answer itself has to tell its end. */
  length?: number
  onBytes?: (received: number) => void
}

/** Saves an answer as a file. Under that name there is either all of it or what was there before. */
export async function saveAnswer(answer: IncomingMessage, file: string, { length, onBytes }: Saving = {}) {
  const part = unfinished(file)
  const output = createWriteStream(part, { highWaterMark: 4 * 1024 * 1024 })
  let received = 0
  answer.on('data', (bytes: Buffer) => {
    received += bytes.length
    onBytes?.(received)
  })
  try {
    await pipeline(answer, output)
    if (!tellsItsEnd(answer) && length === undefined) throw new Error('服务器未提供文件大小')
    if (length !== undefined && received !== length) throw new Error('收到的数据长度不符')
    await rename(part, file)
  } catch (error) {
    // What is still being written would otherwise reach the file of the next try.
    if (!output.closed) await new Promise<void>((closed) => output.once('close', closed))
    await rm(part, { force: true })
    throw error
  }
}

export const fetchFile = async (address: string, file: string) => saveAnswer(await openRemote(address), file)

/** The name that a file bears beside its place until it is whole. */
export const unfinished = (file: string) => `${file}.part`

/** Without either of these, a connection that was cut looks like the end of the file. */
const tellsItsEnd = ({ headers }: IncomingMessage) => Boolean(headers['content-length'] ?? headers['transfer-encoding'])
