/*
 * Compares the application's own download of a 1 GiB file with curl's, both from a small local
 * server that can answer ranges. The runs alternate, each result is compared with the source byte
 * by byte, and files are removed before the next run. Meanwhile the main process's memory is
 * sampled, and the highest value gives the second figure.
 */
import { spawn } from 'node:child_process'
import { randomBytes } from 'node:crypto'
import { once } from 'node:events'
import { createReadStream } from 'node:fs'
import { open, rm, writeFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import type { DesktopBridge } from '../../contract/bridge'
import { openWorkbench, type Workbench } from '../support/workbench'
import { figure } from './figures'

const MiB = 1024 * 1024
const size = 1024 * MiB
const runs = 3

async function makeFile(path: string) {
  // One random MiB is written 1024 times, so the whole file never has to be held in memory.
  const part = randomBytes(MiB)
  const file = await open(path, 'w')
  for (let written = 0; written < size; written += MiB) await file.write(part)
  await file.close()
}

async function serveFile(path: string) {
  const server = createServer(({ method, headers }, response) => {
    // "bytes=0-99" gives 0 and 99, thus 100 bytes; "bytes=500-" runs to the file's end. Without a
    // range the defaults cover the whole file, and the status is 200 instead of 206.
    const [start = 0, end = size - 1] = headers.range?.match(/\d+/g)?.map(Number) ?? []
    const place = headers.range && { 'content-range': `bytes ${start}-${end}/${size}` }
    response.writeHead(place ? 206 : 200, { etag: '"1"', 'content-length': end - start + 1, ...place })
    if (method === 'HEAD') response.end()
    else createReadStream(path, { start, end, highWaterMark: MiB }).pipe(response)
  })
  // Port 0 lets the system pick a free one, so the address can be read only after the server
  // listens.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  return { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}/big.bin`, close: () => server.close() }
}

/** Gives the exit code. */
async function run(program: string, ...args: string[]) {
  // `once` rejects when the program can't be started, because a child process then emits 'error'.
  const [code] = (await once(spawn(program, args), 'exit')) as [number]
  return code
}

async function timed(work: () => unknown) {
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** Asks as a screen does, and waits for the end as the list of downloads does. */
const download = async (workbench: Workbench, url: string, targetPath: string) =>
  (await workbench.mainWindow()).evaluate(
    ({ url, targetPath }) =>
      new Promise<void>((done, failed) => {
        // Both listeners are in place before the request goes out, so even a very quick end is
        // noticed. The request's own result is left aside.
        const { desktop } = window as unknown as { desktop: DesktopBridge }
        desktop.listen('download-success', () => done())
        desktop.listen('download-error', failed)
        void desktop.request('downloadAction', { url, fileName: 'big.bin', targetPath })
      }),
    { url, targetPath },
  )

test('a large file', async () => {
  const workbench = await openWorkbench()
  const memory = () => workbench.application.evaluate(() => process.memoryUsage().rss)
  const source = join(workbench.folder, 'source')
  // Pages may only save where the companion client keeps its attachments.
  const userData = await workbench.application.evaluate(({ app }) => app.getPath('userData'))
  // Names the test's folder as the companion client's; the target below it, VT/Download, depends
  // on this.
  await writeFile(join(userData, 'companion.json'), JSON.stringify({ '1.1': workbench.folder }))
  await makeFile(source)
  const server = await serveFile(source)
  const times = { curl: [] as number[], ours: [] as number[] }
  const before = await memory()
  let most = before
  // A sample every 100 ms; a peak between two samples goes unseen.
  const watching = setInterval(() => void memory().then((now) => (most = Math.max(most, now))), 100)
  try {
    for (let count = 0; count < runs; count++) {
      const saved = join(workbench.folder, 'curl')
      times.curl.push(await timed(() => run('curl', '-s', '-o', saved, server.url)))
      await rm(saved)
      const target = join(workbench.folder, 'VT', 'Download')
      times.ours.push(await timed(() => download(workbench, server.url, target)))
      // `cmp` exits with 0 only if both files are the same to the last byte.
      expect(await run('cmp', source, join(target, 'big.bin'))).toBe(0)
      await rm(target, { recursive: true })
    }
  } finally {
    clearInterval(watching)
    server.close()
    await workbench.close()
  }
  // The least disturbed run of each: both live on the same disk and cores as everything else.
  const ratio = Math.min(...times.ours) / Math.min(...times.curl)
  // With best runs of 2 s for curl and 5 s here, the ratio is 2.5 and within the limit of 3.
  figure('a file of 1 GiB, downloaded and joined', ratio, 'times curl', 3)
  figure('memory that this takes', (most - before) / MiB, 'MB', 150)
})
