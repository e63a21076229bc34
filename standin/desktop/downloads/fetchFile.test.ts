/*
 * Runs `fetchFile` against a local HTTP server to check how downloads finish, resume, break off
 * and get cancelled. Each test gives the server's answer and, where needed, a watcher that acts on
 * the item's events; `download` joins them in a temporary folder and resolves with the final state
 * and what lies on disk once `done` comes.
 */
import { mkdtemp, readFile, readdir, rm } from 'node:fs/promises'
import { createServer, type RequestListener, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import type { DownloadItem } from './downloadItem'
import { fetchFile } from './fetchFile'

/**
 * 400,000 characters of one byte each, so a byte offset from a `range` header is also an index
 * into the string.
 */
const content = 'ab'.repeat(200_000)

/** Serves the content in two halves; what happens between them is the test's. */
const halves =
  (between: (cut: () => void, goOn: () => void) => void): RequestListener =>
  ({ headers }, response) => {
    // `bytes=150000-` gives 150000 and a 206 with the other 250,000 bytes; without the header it
    // is 0 and the answer a 200.
    const start = Number(/\d+/.exec(headers.range ?? '')?.[0] ?? 0)
    const rest = content.slice(start)
    response.writeHead(start ? 206 : 200, {
      'content-length': rest.length,
      'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent('附件.zip')}`,
    })
    if (start) response.end(rest)
    else
      response.write(rest.slice(0, rest.length / 2), () =>
        between(
          () => response.destroy(),
          () => response.end(rest.slice(rest.length / 2)),
        ),
      )
  }

async function download(answer: RequestListener, watch: (item: DownloadItem) => void = () => {}) {
  const folder = await mkdtemp(join(tmpdir(), 'download-'))
  const server = createServer(answer)
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  onTestFinished(async () => {
    server.close()
    await rm(folder, { recursive: true })
  })
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/a.zip`
  return new Promise<{ state: string; files: string[]; text: string }>((resolve) => {
    void fetchFile(url, (item) => {
      // Set before this callback returns, since the name of the part file is built from the save
      // path.
      item.setSavePath(join(folder, item.getFilename()))
      watch(item)
      item.once('done', async (_event, state: string) => {
        const files = await readdir(folder)
        resolve({ state, files, text: files[0] ? await readFile(join(folder, files[0]), 'utf8') : '' })
      })
      return true
    })
  })
}

/**
 * A single file: the `.crdownload` part must have been renamed, not left beside it.
 */
const whole = { state: 'completed', files: ['附件.zip'], text: content }

test('saves a file under the name that its server gives it', async () => {
  expect(await download(halves((_cut, goOn) => goOn()))).toEqual(whole)
})

test('goes on where it stood, after a pause and after a broken connection', async () => {
  // `once` matters, as `pause` itself emits `updated`. The server never sends the second half
  // here, so only the resumed request can finish the file.
  const paused = (item: DownloadItem) =>
    item.once('updated', () => {
      item.pause()
      setTimeout(() => item.resume(), 20)
    })
  expect(
    await download(
      halves(() => {}),
      paused,
    ),
  ).toEqual(whole)

  const broken = (item: DownloadItem) => item.on('updated', (_event, state) => state === 'interrupted' && item.resume())
  expect(
    await download(
      halves((cut) => cut()),
      broken,
    ),
  ).toEqual(whole)
})

test('notices that an answer is cut off whose length nobody told', async () => {
  // A break emits `updated` but not `done`, so the watcher below ends the item, or `download`
  // would never resolve.
  const cut = (response: ServerResponse) => response.write('half', () => response.socket?.end())
  // The server says that this connection ends with the answer, so its end alone tells nothing.
  const { state } = await download(
    (_request, response) => cut(response.setHeader('connection', 'close')),
    (item) => item.on('updated', (_event, state) => state === 'interrupted' && item.end(state)),
  )
  expect(state).toBe('interrupted')
})

test('ends where the server refuses, and where the main process cancels', async () => {
  const refused = await download((_request, response) => response.writeHead(404).end())
  const cancelled = await download(
    halves(() => {}),
    (item) => item.once('updated', () => item.cancel()),
  )
  // Only states are compared: a cancelled part file is removed after its writing has stopped,
  // which may be later than `done`.
  expect([refused.state, cancelled.state]).toEqual(['interrupted', 'cancelled'])
})
