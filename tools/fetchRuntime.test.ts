/*
 * Runs the real fetchRuntime.mjs as a child process against a mirror on this computer that breaks
 * off, dawdles, refuses or sends wrong bytes. Each test picks the mirror's manner, starts the
 * script in a fresh temporary folder, and then compares its exit code, its stderr, the requests
 * that the mirror noted and the unpacked program. The mirror and its notes are shared by the tests
 * and set back before each, so they can't run at the same time.
 */
import { spawn } from 'node:child_process'
import { createHash, randomBytes } from 'node:crypto'
import { once } from 'node:events'
import { existsSync, statSync } from 'node:fs'
import { cp, mkdir, mkdtemp, readFile, rm, symlink, writeFile } from 'node:fs/promises'
import { createServer, type ServerResponse } from 'node:http'
import { type AddressInfo, connect, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join, resolve } from 'node:path'
import { text } from 'node:stream/consumers'
import { setTimeout } from 'node:timers/promises'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { zip } from '../standin/services/files/zip'

const program = randomBytes(400_000)
const archive = zip([{ name: 'electron', bytes: program, mode: 0o755 }])
const checksum = createHash('sha256').update(archive).digest('hex')

/** How the mirror sends the archive from a certain byte on. */
type Manner = (response: ServerResponse, rest: Buffer) => unknown
const whole: Manner = (response, rest) => response.end(rest)

/**
 * starts and files get one entry for each request for an archive, also for a refused one; the list
 * of checksums isn't noted.
 */
const mirror = { manner: whole, starts: [] as number[], files: [] as string[], isBusy: false, viaProxy: 0, address: '' }
const used = new WeakSet<Socket>()
const server = createServer(({ url = '', headers, socket }, response) => {
  // Mirrors close a connection after an answer, and the next question may be on its way already.
  if (used.has(socket)) {
    // A client that sends a second request over a kept connection loses it here, so the script has
    // to open a new one each time.
    socket.destroy()
    return
  }
  used.add(socket)
  const [, file] = /\/([^/]+)$/.exec(url) ?? []
  if (file === 'SHASUMS256.txt') {
    // Every name carries the same checksum, since the mirror sends the same archive whatever name
    // is asked for.
    const names = [...['linux', 'darwin', 'win32'].map((system) => nameFor(system)), nameFor('darwin', 'arm64')]
    response.end(names.map((name) => `${checksum} *${name}`).join('\n'))
    return
  }
  // The header "bytes=200000-" gives 200000, no header gives 0.
  const start = Number(/\d+/.exec(headers.range ?? '')?.[0] ?? 0)
  mirror.starts.push(start)
  mirror.files.push(file ?? '')
  // A start equal to the length is refused as well, because no byte is left to send. Being busy
  // goes first.
  const refusal = mirror.isBusy ? 503 : start >= archive.length ? 416 : undefined
  if (refusal) {
    response.writeHead(refusal).end()
    return
  }
  const rest = archive.subarray(start)
  // The length is that of the rest, as the script adds it to what it already has to get the total.
  response.writeHead(start ? 206 : 200, { 'content-length': rest.length })
  mirror.manner(response, rest)
})
// Lets the mirror act as a proxy, too: it opens a tunnel to the address asked for, and answers
// only once that is connected.
server.on('connect', ({ url = '' }, socket) => {
  mirror.viaProxy++
  const [host, port] = url.split(':')
  const far = connect(Number(port), host, () => socket.write('HTTP/1.1 200 OK\r\n\r\n'))
  far.pipe(socket).pipe(far)
})

const { version } = JSON.parse(await readFile('node_modules/electron/package.json', 'utf8')) as { version: string }
const nameFor = (system: string, arch: string = process.arch) => `electron-v${version}-${system}-${arch}.zip`
let folder: string

beforeAll(async () => {
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  mirror.address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`
})
afterAll(() => void server.close())

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'runtime-'))
  await mkdir(join(folder, 'node_modules/electron'), { recursive: true })
  // The script finds its packages from the temporary folder, so they are linked there. Electron
  // itself is copied without its dist, which leaves the program to be fetched.
  for (const name of ['@electron', '@electron-internal'])
    await symlink(resolve('node_modules', name), join(folder, 'node_modules', name), 'junction')
  for (const name of ['package.json', 'install.js', 'checksums.json'])
    await cp(`node_modules/electron/${name}`, join(folder, 'node_modules/electron', name))
  Object.assign(mirror, { manner: whole, starts: [], files: [], isBusy: false, viaProxy: 0 })
  // Vitest runs a function that beforeEach returns after the test.
  return () => rm(folder, { recursive: true })
})

async function fetchRuntime(more = {}) {
  const env = {
    ...process.env,
    ELECTRON_MIRROR: mirror.address,
    electron_use_remote_checksums: '1',
    electron_config_cache: join(folder, 'cache'),
    RUNTIME_PATIENCE: '4000',
    ...more,
  }
  // The working folder decides where the script looks for Electron and keeps its .local, so
  // nothing touches the project's own.
  const child = spawn(process.execPath, [resolve('tools/fetchRuntime.mjs')], { cwd: folder, env })
  const [said, [code]] = await Promise.all([text(child.stderr), once(child, 'exit') as Promise<[number]>])
  return { said, code }
}
const fetched = async () => (await readFile(join(folder, 'node_modules/electron/dist/electron'))).equals(program)

/**
 * More than 400,000 bytes in pieces of 80,000 make at least six pauses of 800 ms, about 4.8
 * seconds. That is beyond the patience of 4 seconds in all, but no single silence is, so the
 * script must not give up.
 */
const drop: Manner = async (response, rest) => {
  for (let sent = 0; sent < rest.length; sent += 80_000) {
    response.write(rest.subarray(sent, sent + 80_000))
    await setTimeout(800)
  }
  response.end()
}
const partFile = () => join(folder, '.local', `${nameFor(process.platform)}.part`)
const cut: Manner = async (response, rest) => {
  response.write(rest.subarray(0, 200_000))
  // What a busy computer hasn't read by then goes with the line.
  await vi.waitUntil(() => existsSync(partFile()) && statSync(partFile()).size > 0, { timeout: 60_000 })
  response.destroy()
}
/**
 * Changes the manner before cutting, so that the next request gets the whole rest.
 */
const cutOnce: Manner = (response, rest) => {
  mirror.manner = whole
  cut(response, rest)
}

test.each([
  ['that comes in drops', drop, false],
  ['from where it was cut off', cutOnce, true],
])('takes an archive %s', async (_, manner, goesOn) => {
  mirror.manner = manner
  expect(await fetchRuntime()).toEqual({ code: 0, said: '' })
  // Drops must arrive in one request from byte 0; after a cut, some request has to start later.
  expect(mirror.starts.some((start) => start > 0)).toBe(goesOn)
  expect(await fetched()).toBe(true)
})

test('keeps what has arrived when the mirror is busy, and goes on from there the next time', async () => {
  // The mirror turns busy before it cuts, so the script's next try within the same run meets the
  // 503, gains nothing and ends with code 1.
  mirror.manner = (response, rest) => {
    mirror.isBusy = true
    cut(response, rest)
  }
  expect(await fetchRuntime()).toMatchObject({ code: 1, said: expect.stringContaining('503') as string })
  Object.assign(mirror, { manner: whole, isBusy: false, starts: [] })
  expect(await fetchRuntime()).toMatchObject({ code: 0 })
  expect(mirror.starts[0]).toBeGreaterThan(0)
  expect(await fetched()).toBe(true)
})

test('begins anew at once when more has arrived than there is to have', async () => {
  await mkdir(join(folder, '.local'))
  // One byte too many makes the first request start past the end, which gives 416. The script
  // removes the file and asks from 0; that answer is cut once, so a third request follows and only
  // the first two are compared.
  await writeFile(partFile(), Buffer.alloc(archive.length + 1))
  mirror.manner = cutOnce
  expect(await fetchRuntime()).toEqual({ code: 0, said: '' })
  expect(mirror.starts.slice(0, 2)).toEqual([archive.length + 1, 0])
  expect(await fetched()).toBe(true)
})

/** An Intel Node.js on an Apple chip, with what tells so. */
async function onAppleChip() {
  const programs = join(folder, 'programs')
  await mkdir(programs)
  await writeFile(join(programs, 'sysctl'), '#!/bin/sh\necho 1\n', { mode: 0o755 })
  const seems = "Object.defineProperties(process, { platform: { value: 'darwin' }, arch: { value: 'x64' } })"
  // What unpacks the archive is still this system's own.
  await writeFile(join(folder, 'mac.cjs'), `require('@electron-internal/extract-zip'); ${seems}`)
  // NODE_OPTIONS also reaches install.js, which the script starts with its own environment, so
  // both believe in the Mac.
  return { PATH: `${programs}:${process.env.PATH}`, NODE_OPTIONS: `--require=${join(folder, 'mac.cjs')}` }
}

// The pretended sysctl is a shell script, found through a PATH joined with colons.
test.skipIf(process.platform === 'win32')(
  'fetches the runtime once where an Intel Node.js runs on an Apple chip',
  async () => {
    expect(await fetchRuntime(await onAppleChip())).toEqual({ code: 0, said: '' })
    // A second entry would mean that the archive was fetched again, for instance for x64.
    expect(mirror.files).toEqual([`electron-v${version}-darwin-arm64.zip`])
    expect(await fetched()).toBe(true)
  },
)

test('goes through the proxy that npm uses', async () => {
  expect(await fetchRuntime({ npm_config_proxy: mirror.address })).toMatchObject({ code: 0 })
  expect(mirror.viaProxy).toBeGreaterThan(0)
})

// In the first case the patience runs out; in the second the length is right and the checksum is
// not.
test.each<[string, Manner]>([
  ['nothing comes', () => undefined],
  ['another archive comes', (response, rest) => response.end(Buffer.alloc(rest.length))],
])('names what helps when %s, and starts clean the next time', async (_, manner) => {
  mirror.manner = manner
  const { code, said } = await fetchRuntime()
  // path.txt must not be there, or the failed run would look like a finished installation.
  expect([code, existsSync(join(folder, 'node_modules/electron/path.txt'))]).toEqual([1, false])
  expect(said).toMatch(/could not be fetched: .+\n.*HTTPS_PROXY.*ELECTRON_MIRROR/)
  mirror.manner = whole
  expect(await fetchRuntime()).toMatchObject({ code: 0 })
  expect(await fetched()).toBe(true)
})
