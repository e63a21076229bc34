import { serveStatic } from '@hono/node-server/serve-static'
import { mkdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import type { App } from '../http/app'
import type { World } from '../world'
import { placeOf } from './names'
import { scaled } from './scaled'

/** Addresses under which files are fetched, and their folder below that of all files. */
const places: Record<string, string> = {
  files: '',
  /** Attachments of goods. */
  sucai: 'sucai',
  CompanionLaunch: 'companion',
  download: 'installers',
}

/** Files are replaced, never written into. */
function versionOf(file: string) {
  const { ino, mtimeMs, size } = statSync(file)
  return `"${ino}-${mtimeMs}-${size}"`
}

/**
 * Whole or in ranges; pictures in the size that is asked for, and a picture of its own in place of a video's frame.
 */
export function serveFiles(app: App, { files }: World) {
  mkdirSync(files, { recursive: true })
  for (const [address, folder] of Object.entries(places)) {
    app.get(`/${address}/*`, async (c, next) => {
      const process = c.req.query('x-oss-process')
      if (process?.startsWith('video/snapshot')) return c.redirect('/pictures/video/1.svg')
      const path = placeOf(join(files, folder), decodeURIComponent(c.req.path).replace(`/${address}/`, ''))
      const smaller = process && (await scaled(path, process))
      if (smaller === 'refused') return c.body(null, 400)
      if (smaller) {
        const headers = { 'content-type': `image/${smaller.info.format}`, 'cache-control': 'max-age=86400' }
        return c.body(new Uint8Array(smaller.data), 200, headers)
      }
      const onFound = (file: string) => c.header('ETag', versionOf(file))
      return serveStatic({ path, onFound })(c, next)
    })
  }
}
