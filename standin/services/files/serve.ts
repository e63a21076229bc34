import { serveStatic } from '@hono/node-server/serve-static'
import { mkdirSync, statSync } from 'node:fs'
import type { App } from '../http/app'
import type { World } from '../world'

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

/** Whole or in ranges; with the picture in place of a video's frame where that is asked for. */
export function serveFiles(app: App, { files }: World) {
  mkdirSync(files, { recursive: true })
  for (const [address, folder] of Object.entries(places)) {
    const rewriteRequestPath = (path: string) => path.replace(`/${address}`, folder && `/${folder}`)
    app.get(`/${address}/*`, async (c, next) => {
      if (c.req.query('x-oss-process')?.startsWith('video/snapshot')) return c.redirect('/pictures/video/1.svg')
      const onFound = (file: string) => c.header('ETag', versionOf(file))
      return serveStatic({ root: files, rewriteRequestPath, onFound })(c, next)
    })
  }
}
