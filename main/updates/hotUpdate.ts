/*
 * Reads the description of the published archive and, if its version is newer than the running
 * one, downloads, checks, unpacks and installs it. The order matters: nothing is unpacked before
 * the keyed digest has matched. Stages and failures are told through `tell`; errors inside the
 * update end as `failed` instead of rejecting, and a version that isn't newer ends it without a
 * word.
 */
import { createHmac, timingSafeEqual } from 'node:crypto'
import { createReadStream } from 'node:fs'
import { mkdir, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { gt } from 'semver'
import * as v from 'valibot'
import type { Settings } from '#contract/settings'
import type { HotUpdateStatus } from '#contract/system'
import { plainName } from '../downloads/fileNames'
import { fetchFile, isTrustworthy } from '../downloads/remoteFile'
import { unzip } from '../downloads/unzip'
import { replaceApplication } from './replaceApplication'

const description = v.object({ version: v.string(), name: v.string(), hash: v.string() })

interface Places {
  /** Holds `dist` and `package.json`. */
  applicationFolder: string
  /** Emptied by each update. On the same volume as the application. */
  updateFolder: string
}

/** Replaces the application's own files by those of a newer archive of the publisher. They run from the next start. */
export async function hotUpdate(
  { address, key }: Settings['hotUpdate'],
  version: string,
  { applicationFolder, updateFolder }: Places,
  tell: (status: HotUpdateStatus) => void,
) {
  const say = (status: HotUpdateStatus['status'], message = '') => tell({ status, message })
  try {
    if (!key) throw new Error('未设置热更新密钥')
    if (!isTrustworthy(address)) throw new Error('热更新地址必须使用 https')
    // The time makes each address a different one, so no cache can answer with an older
    // description.
    const answer = await fetch(new URL(`update-config.json?time=${Date.now()}`, address))
    const update = v.parse(description, await answer.json())
    // Throws for text that is no version, so `2` ends as `failed`, while an equal version just
    // returns.
    if (!gt(update.version, version)) return

    // An invalid name fails here, before the folder is emptied.
    const archive = join(updateFolder, plainName(update.name))
    // Files left from an earlier archive would otherwise be installed along with the new ones.
    await rm(updateFolder, { recursive: true, force: true })
    await mkdir(updateFolder, { recursive: true })
    say('downloading')
    // Encoded, the name stays one part of the path even with `?` or `#` in it.
    await fetchFile(new URL(encodeURIComponent(update.name), address).href, archive)
    if (!(await isFrom(key, archive, update.hash))) throw new Error('sha256 error')
    const unpacked = join(updateFolder, 'temp')
    await unzip(archive, unpacked)
    say('moving')
    await replaceApplication(applicationFolder, unpacked, join(updateFolder, 'backup'))
    say('finished')
  } catch (error) {
    console.error(error)
    say('failed', (error as Error).message)
  }
}

async function isFrom(key: string, archive: string, hash: string) {
  const hmac = createHmac('sha256', key)
  for await (const part of createReadStream(archive)) hmac.update(part as Buffer)
  const [expected, told] = [Buffer.from(hmac.digest('hex')), Buffer.from(hash)]
  // `timingSafeEqual` throws for buffers of different lengths, so a digest like `ab`, 2 bytes
  // against 64, has to be turned down first.
  return expected.length === told.length && timingSafeEqual(expected, told)
}
