/*
 * Takes uploads in the manner of OSS and keeps them as plain files on disk. Requests for a file
 * address first pass the check of credentials; a read then gets its metadata headers and goes on
 * to the next handler, while writes are answered here. An upload in parts is opened by a POST that
 * gives an id, filled by PUTs that each leave a numbered file in a folder of that id, and closed
 * by a POST that joins them. One map in memory holds the metadata, first by upload id and then by
 * key, and also tells which uploads are open.
 */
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
import { refusalOf } from './storageKeys'

/**
 * The bucket "files" of an object storage: plain and multipart uploads with temporary credentials. What it holds is
 * read like every other file.
 */
export const bucket = 'files'

const marks: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;' }
/**
 * Values are escaped in a single pass, so the "&" of a new entity is not escaped again.
 */
const xml = (name: string, fields: Record<string, string>) =>
  `<?xml version="1.0" encoding="UTF-8"?><${name}>${Object.entries(fields)
    .map(([field, value]) => `<${field}>${value.replace(/[&<>]/g, (mark) => marks[mark]!)}</${field}>`)
    .join('')}</${name}>`

const headers = { 'content-type': 'application/xml' }

/** What a file shall be known by. */
const metaOf = (c: Context) => Object.entries(c.req.header()).filter(([name]) => name.startsWith('x-oss-meta-'))

export function serveObjectStorage(app: App, { files, tokens }: World) {
  // Beside the folder of files, not in it, so that parts don't count as files.
  const waiting = join(files, '..', 'parts')
  const partsOf = (upload: string) => placeOf(waiting, upload)
  /** Of the uploads under way, and of the files that came while these services run. */
  const meta = new Map<string, [name: string, value: string | undefined][]>()
  const refused = (c: Context, status: 400 | 404 | 409 | 500, Code: string, Message: string) =>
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

  const end = async (upload: string) => {
    // Forgotten first, so that the id is refused while its folder is still being deleted. An
    // upload that never got a part has no folder, which force allows for.
    meta.delete(upload)
    await rm(partsOf(upload), { recursive: true, force: true })
  }

  const everyFile = `/${bucket}/:key{.+}`
  app.use(everyFile, async (c, next) => {
    // Reading needs no credentials, but a reader who sends some has them checked like anybody who
    // writes.
    const mayEverybody = ['GET', 'HEAD'].includes(c.req.method) && !c.req.header('authorization')
    const refusal = mayEverybody ? undefined : await refusalOf(c, tokens, bucket, c.req.param('key'))
    return refusal ? c.body(xml('Error', refusal), 403, headers) : next()
  })

  app.get(everyFile, (c, next) => {
    meta.get(c.req.param('key'))?.forEach(([name, value]) => c.header(name, value))
    return next()
  })

  app.on(['PUT', 'POST', 'DELETE'], everyFile, async (c) => {
    const key = c.req.param('key')
    const { uploadId, partNumber } = c.req.query()
    if (uploadId && !meta.has(uploadId))
      return refused(c, 404, 'NoSuchUpload', 'The specified upload does not exist: it was completed or aborted.')
    const place = placeOf(files, key)
    // A part doesn't touch the file itself, so it is exempt; opening and closing an upload are
    // not.
    const forbidden = !partNumber && c.req.header('x-oss-forbid-overwrite') === 'true' && existsSync(place)
    if (forbidden)
      return refused(c, 409, 'FileAlreadyExists', 'The object you specified already exists and can not be overwritten.')

    const given = c.env.incoming
    if (c.req.method === 'DELETE') {
      if (uploadId) await end(uploadId)
      return c.body(null, 204)
    }
    if (c.req.method === 'PUT') {
      // Padding makes the order of names that of numbers: "000002" comes before "000010", whereas
      // "10" would come before "2" and the parts would be joined wrongly.
      const target = uploadId ? join(partsOf(uploadId), String(Number(partNumber)).padStart(6, '0')) : place
      const hash = createHash('md5')
      // The hash is taken while the bytes pass on their way to the disk, so the file is never held
      // in memory as a whole.
      const failure = await stored(
        c,
        noted(given, (bytes) => hash.update(bytes)),
        target,
      )
      // Only a file that was stored gets new metadata. Parts have none to note, as theirs came
      // with the request that opened the upload.
      if (!failure && !uploadId) meta.set(key, metaOf(c))
      return failure ?? c.body(null, 200, { ETag: `"${hash.digest('hex').toUpperCase()}"` })
    }
    if (!uploadId) {
      const UploadId = randomBytes(12).toString('hex')
      meta.set(UploadId, metaOf(c))
      return c.body(xml('InitiateMultipartUploadResult', { Bucket: bucket, Key: key, UploadId }), 200, headers)
    }
    const folder = partsOf(uploadId)
    const parts = existsSync(folder) ? (await readdir(folder)).sort() : []
    if (!parts.length) return refused(c, 400, 'InvalidPart', 'The upload has no parts.')
    const failure = await stored(c, joined(parts.map((part) => join(folder, part))), place)
    if (failure) return failure
    // Must come before end, which deletes the entry under the upload's id.
    meta.set(key, meta.get(uploadId) ?? [])
    await end(uploadId)
    return c.body(
      xml('CompleteMultipartUploadResult', { Bucket: bucket, Key: key, ETag: `${uploadId}-${parts.length}` }),
      200,
      headers,
    )
  })
}

async function* joined(places: string[]) {
  // Each part is opened only when the one before has been read to its end.
  for (const place of places) yield* createReadStream(place)
}

/** Leaves the sender connected, whatever becomes of it: there is an answer to come. */
async function* noted(from: Readable, note: (bytes: Buffer) => void) {
  // Leaving such a loop early would by default destroy the request, and its connection with it.
  for await (const bytes of from.iterator({ destroyOnReturn: false })) {
    note(bytes as Buffer)
    yield bytes
  }
}
