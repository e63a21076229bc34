import { readFile } from 'node:fs/promises'
import type { App } from '../../http/app'

/** The streaming provider's script, built beside these services, and bytes to measure a line with. */
export function serveStreaming(app: App) {
  app.get('/streaming/sdk.js', async (c) => {
    const script = await readFile(new URL('./streaming.js', import.meta.url), 'utf8')
    return c.body(script, 200, { 'content-type': 'text/javascript; charset=utf-8' })
  })
  app.get('/__down', (c) => c.body(new Uint8Array(Math.min(Number(c.req.query('bytes')) || 0, 100_000_000))))
}
