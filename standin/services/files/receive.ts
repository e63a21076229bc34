import busboy from 'busboy'
import { randomBytes } from 'node:crypto'
import { createWriteStream } from 'node:fs'
import { mkdir, rename, rm } from 'node:fs/promises'
import type { IncomingMessage } from 'node:http'
import { dirname, join } from 'node:path'
import type { Readable } from 'node:stream'
import { finished, pipeline } from 'node:stream/promises'
import { refuse } from '../http/answers'
import { tame } from './names'

const largest = 4 * 1024 ** 3

/** Writes a stream to a file that appears only when it is whole. */
export async function keep(from: Readable, place: string) {
  const folder = dirname(place)
  // The file's own name may be as long as a name can be.
  const partial = join(folder, `${randomBytes(8).toString('hex')}.part`)
  await mkdir(folder, { recursive: true })
  try {
    await pipeline(from, createWriteStream(partial))
    await rename(partial, place)
  } finally {
    await rm(partial, { force: true })
  }
}

/** Keeps the first file of a form, whatever its field is called, and gives its place below `folder` and its type. */
export async function receiveForm(request: IncomingMessage, folder: string) {
  let kept: Promise<{ key: string; type: string }> | undefined
  try {
    const form = busboy({ headers: request.headers, defParamCharset: 'utf8', limits: { files: 1, fileSize: largest } })
    const unkept = new Promise<never>((_, fail) =>
      form.on('file', (_field, file, { filename, mimeType }) => {
        const key = `${randomBytes(6).toString('hex')}/${tame(filename ?? '')}`
        kept = keep(file, join(folder, key)).then(() => ({ key, type: mimeType }))
        kept.catch(fail)
      }),
    )
    await Promise.race([Promise.all([finished(request), finished(request.pipe(form))]), unkept])
  } catch (error) {
    // The rest still arrives: a sender that is cut off would not hear the answer.
    request.unpipe().resume()
    refuse((error as NodeJS.ErrnoException).syscall ? '服务器无法保存文件' : '上传的内容不完整', 400)
  }
  return (await kept) ?? refuse('没有收到文件', 400)
}
