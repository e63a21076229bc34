import type { Context } from 'hono'
import { createHash, randomBytes } from 'node:crypto'
import { createReadStream, existsSync } from 'node:fs'
import { readdir, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { Readable } from 'node:stream'
import type { App } from '../http/app'
import type { World } from '../world'
import { placeOf } from './names'
import { keep } from './receive'

/**
 * The bucket "files" of an object storage: plain and multipart uploads with temporary credentials. What it holds is
 * read like every other file.
 */
export const bucket = 'files'

const marks: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' }
const xml = (name: string, fields: Record<string, string>) =>
  `<?xml version="1.0" encoding="UTF-8"?><${name}>${Object.entries(fields)
    .map(([field, value]) => `<${field}>${value.replace(/[&<>]/g, (mark) => marks[mark]!)}</${field}>`)
    .join('')}</${name}>`

const headers = { 'content-type': 'application/xml' }

export function serveObjectStorage(app: App, { files, tokens }: World) {
  const waiting = join(files, '..', 'parts')
  const partsOf = (upload: string) => placeOf(waiting, upload)
  const refused = (c: Context, status: 400 | 403 | 409 | 500, Code: string, Message: string) =>
    c.body(xml('Error', { Code, Message }), status, headers)

  /** Gives what to answer when the disk doesn't take it: clients read the status alone. */
  const stored = (c: Context, from: AsyncIterable<Buffer>, place: string) =>
    keep(Readable.from(from), place).then(
      () => undefined,
      (error) => {
        console.error(error)
        return refused(c, 500, 'InternalError', 'The object could not be stored.')
      },
    )

  app.on(['PUT', 'POST', 'DELETE'], `/${bucket}/:key{.+}`, async (c) => {
    const key = c.req.param('key')
    const owner = await tokens.read('storage', c.req.header('x-oss-security-token'))
    if (!owner || !key.startsWith(`u${owner}/`))
      return refused(c, 403, 'AccessDenied', 'The credentials do not allow this.')
    const place = placeOf(files, key)
    const forbidden = c.req.header('x-oss-forbid-overwrite') === 'true' && existsSync(place)
    if (forbidden)
      return refused(c, 409, 'FileAlreadyExists', 'The object you specified already exists and can not be overwritten.')

    const { uploadId, partNumber } = c.req.query()
    const given = c.env.incoming
    if (c.req.method === 'DELETE') {
      if (uploadId) await rm(partsOf(uploadId), { recursive: true, force: true })
      return c.body(null, 204)
    }
    if (c.req.method === 'PUT') {
      const target = uploadId ? join(partsOf(uploadId), String(Number(partNumber)).padStart(6, '0')) : place
      const hash = createHash('md5')
      const failure = await stored(
        c,
        noted(given, (bytes) => hash.update(bytes)),
        target,
      )
      return failure ?? c.body(null, 200, { ETag: `"${hash.digest('hex').toUpperCase()}"` })
    }
    if (c.req.query('uploads') !== undefined) {
      const UploadId = randomBytes(12).toString('hex')
      return c.body(xml('InitiateMultipartUploadResult', { Bucket: bucket, Key: key, UploadId }), 200, headers)
    }
    const folder = partsOf(uploadId ?? '')
    const parts = existsSync(folder) ? (await readdir(folder)).sort() : []
    if (!parts.length) return refused(c, 400, 'InvalidPart', 'The upload has no parts.')
    const failure = await stored(c, joined(parts.map((part) => join(folder, part))), place)
    if (failure) return failure
    await rm(folder, { recursive: true, force: true })
    return c.body(
      xml('CompleteMultipartUploadResult', { Bucket: bucket, Key: key, ETag: `${uploadId}-${parts.length}` }),
      200,
      headers,
    )
  })
}

async function* joined(places: string[]) {
  for (const place of places) yield* createReadStream(place)
}

/** Leaves the sender connected, whatever becomes of it: there is an answer to come. */
async function* noted(from: Readable, note: (bytes: Buffer) => void) {
  for await (const bytes of from.iterator({ destroyOnReturn: false })) {
    note(bytes as Buffer)
    yield bytes
  }
}
