import { readFile } from 'node:fs/promises'
import type { App } from '../../http/app'

/** What it needs besides: its looks, and a library of others that it calls. */
const parts = {
  'sdk.css': ['text/css', '.streaming-bar { position: absolute; inset: auto 0 0; height: 2px; background: #05c9a6 }'],
  'crypto.js': ['text/javascript', 'window.streamingCrypto = window.crypto.subtle'],
} as const

/** The streaming provider's script, built beside these services, and bytes to measure a line with. */
export function serveStreaming(app: App) {
  app.get('/streaming/sdk.js', async (c) => {
    const script = await readFile(new URL('./streaming.js', import.meta.url), 'utf8')
    return c.body(script, 200, { 'content-type': 'text/javascript; charset=utf-8' })
  })
  for (const [name, [type, text]] of Object.entries(parts))
    app.get(`/streaming/${name}`, (c) => c.body(text, 200, { 'content-type': type }))
  app.get('/__down', (c) => c.body(new Uint8Array(Math.min(Number(c.req.query('bytes')) || 0, 100_000_000))))
}
