import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import { chromium, type Page } from 'playwright-core'
import { build, preview } from 'vite'
import { findBrowser } from '../../tools/browser.mjs'

const root = fileURLToPath(new URL('../..', import.meta.url))

/** Builds the gallery as a page for users would be, and shows its pages in a browser. */
export async function openGallery() {
  const outDir = `${root}.local/gallery`
  // The configuration would take us for a unit test, and leave the styles out.
  const { VITEST } = process.env
  delete process.env.VITEST
  await build({
    configFile: `${root}vite.config.ts`,
    logLevel: 'error',
    build: { outDir, emptyOutDir: true, rolldownOptions: { input: `${root}renderer/gallery/index.html` } },
  })
  process.env.VITEST = VITEST

  const server = await preview({ root, configFile: false, build: { outDir }, preview: { port: 0, host: '127.0.0.1' } })
  const { port } = server.httpServer.address() as AddressInfo
  const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] })
  return {
    /** A page of its own; `name` is that of a file in the gallery's `pages`. */
    async show(name: string): Promise<Page> {
      const page = await browser.newPage({ viewport: { width: 1366, height: 600 } })
      page.setDefaultTimeout(60_000)
      await page.goto(`http://127.0.0.1:${port}/gallery/index.html#${name}`)
      return page
    },
    async close() {
      await browser.close()
      await server.close()
    },
  }
}
