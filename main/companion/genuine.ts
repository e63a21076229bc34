import { createHash } from 'node:crypto'
import { createReadStream } from 'node:fs'
import type { Settings } from '#contract/settings'
import { isTrustworthy } from '../downloads/remoteFile'

/** Whether an archive is the publisher's: by its SHA-256 where that is given, else by the road it came. */
export async function isGenuine(archive: string, { address, digest }: Settings['companion']) {
  if (!digest) return isTrustworthy(address)
  const hash = createHash('sha256')
  for await (const part of createReadStream(archive)) hash.update(part as Buffer)
  return hash.digest('hex') === digest.toLowerCase()
}
