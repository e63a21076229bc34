import { createHash } from 'node:crypto'
import { createReadStream } from 'node:fs'

/** Whether a file has this SHA-256, given as hexadecimal digits. Without one there is nothing to compare. */
export async function hasDigest(file: string, digest: string) {
  if (!digest) return true
  const hash = createHash('sha256')
  for await (const part of createReadStream(file)) hash.update(part as Buffer)
  return hash.digest('hex') === digest.toLowerCase()
}
