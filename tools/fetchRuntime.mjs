import { spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { createWriteStream, existsSync, mkdirSync, renameSync, rmSync, statSync } from 'node:fs'
import { createRequire } from 'node:module'
import { basename, resolve } from 'node:path'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { pathToFileURL } from 'node:url'
import { EnvHttpProxyAgent, fetch } from 'undici'

/**
 * Fetches Electron's own program into its package, over slow and broken lines, too: what has arrived is kept, also for a
 * later run, and the package's digest tells whether it is whole. `npm start` runs this by itself.
 */

const { env, stdout } = process
const folder = resolve(process.argv[2] ?? 'node_modules/electron')
const ofElectron = createRequire(`${folder}/`)
const cache = resolve('.local')
/** A line on which nothing arrives for so many milliseconds is given up. */
const patience = Number(env.RUNTIME_PATIENCE ?? 30_000)

/** As npm goes online itself. */
const httpProxy = env.npm_config_proxy || env.HTTP_PROXY || env.http_proxy
const dispatcher = new EnvHttpProxyAgent({
  httpProxy,
  httpsProxy: env.npm_config_https_proxy || env.HTTPS_PROXY || env.https_proxy || httpProxy,
  noProxy: env.npm_config_noproxy || env.NO_PROXY || env.no_proxy,
  headersTimeout: patience,
  bodyTimeout: patience,
  // A connection for each question: one that is kept may be closed just when the next goes out.
  pipelining: 0,
})

let told = -1
function tell(received, total) {
  const percent = Math.floor((received / total) * 100)
  // A terminal shows one line that counts, a log a few of them.
  const step = stdout.isTTY ? 1 : 10
  if (Math.floor(percent / step) === Math.floor(told / step)) return
  told = percent
  const line = `  ${Math.round(received / 1e6)} of ${Math.round(total / 1e6)} MB`
  stdout.write(stdout.isTTY ? `\r${line}${percent === 100 ? '\n' : ''}` : `${line}\n`)
}

const sizeOf = (file) => (existsSync(file) ? statSync(file).size : 0)

/** Adds to the file what it lacks. Gives whether it is whole then: one that can't be added to is removed. */
async function receive(url, file) {
  const has = sizeOf(file)
  const answer = await fetch(url, { dispatcher, headers: has ? { range: `bytes=${has}-` } : {} })
  if (has && answer.status === 416) {
    // It holds more than there is to have.
    rmSync(file)
    return false
  }
  if (!answer.ok) throw new Error(`${answer.status} ${answer.statusText}`)
  const goesOn = answer.status === 206
  let received = goesOn ? has : 0
  const total = received + Number(answer.headers.get('content-length') ?? Infinity)
  const body = Readable.fromWeb(answer.body).on('data', (bytes) => tell((received += bytes.length), total))
  const part = createWriteStream(file, { flags: goesOn ? 'a' : 'w' })
  try {
    await pipeline(body, part)
  } finally {
    // What came last may still be on its way to the disk: counted too early, it would be fetched twice.
    if (!part.closed) await once(part, 'close')
  }
  return true
}

/** Gives whether an earlier run had begun. */
async function receiveWhole(url, file) {
  const isContinued = existsSync(file)
  for (;;) {
    const before = sizeOf(file)
    try {
      if (await receive(url, file)) return isContinued
    } catch (error) {
      // As long as something arrives, it goes on.
      if (sizeOf(file) <= before) throw error
    }
  }
}

/** An Intel Node.js runs on an Apple chip: the package unpacks what is made for the chip, and would fetch that itself. */
const isTranslated = () =>
  process.platform === 'darwin' &&
  spawnSync('sysctl', ['-in', 'sysctl.proc_translated'], { encoding: 'utf8' }).stdout?.trim() === '1'

async function fetchRuntime() {
  const { downloadArtifact } = await import(pathToFileURL(ofElectron.resolve('@electron/get')).href)
  const arch = env.npm_config_arch || (isTranslated() ? 'arm64' : process.arch)
  let wasContinued = false
  const intoCache = () =>
    downloadArtifact({
      version: ofElectron('./package.json').version,
      artifactName: 'electron',
      platform: env.npm_config_platform || process.platform,
      arch,
      checksums: env.electron_use_remote_checksums ? undefined : ofElectron('./checksums.json'),
      cacheRoot: env.electron_config_cache,
      tempDirectory: cache,
      downloader: {
        async download(url, target) {
          const part = `${cache}/${basename(target)}.part`
          wasContinued = await receiveWhole(url, part)
          renameSync(part, target)
        },
      },
    })
  mkdirSync(cache, { recursive: true })
  await intoCache().catch((error) => {
    // What had come earlier may have been another file.
    if (wasContinued) return intoCache()
    throw error
  })
  // The package itself unpacks what lies there.
  const options = { env: { ...env, ELECTRON_INSTALL_ARCH: arch }, stdio: 'inherit' }
  return spawnSync(process.execPath, [`${folder}/install.js`], options).status
}

try {
  process.exitCode = await fetchRuntime()
} catch (error) {
  console.error(`The Electron runtime could not be fetched: ${error.cause?.message || error.message}`)
  console.error('Behind a proxy, name it in HTTPS_PROXY; a mirror that can be reached, in ELECTRON_MIRROR.')
  process.exitCode = 1
}
