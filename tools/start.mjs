import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:net'
import { resolve, sep } from 'node:path'
import { createInterface } from 'node:readline'
import { runningServices } from './runningServices.mjs'
import { findRuntime, forRoot, hasScreen, tellsWindow, untilWindow, withUserData } from './runtime.mjs'
import { buildIfChanged, giveUp, install, say } from './setup.mjs'

/** Sets up, starts the local services where the settings lead to them, and opens the workbench. */

const dev = process.argv.includes('--dev')
/** For another account, beside the first workbench and on its services. */
const second = process.argv.includes('--second') ? withUserData(resolve('.local/second')) : { env: {}, args: [] }
const given = process.argv.slice(2).filter((argument) => !['--dev', '--second'].includes(argument))
// What stands before the application's folder isn't for the application.
const command = [...second.args, '.', ...given]
const running = new Set()

function start(program, args, options) {
  const child = spawn(program, args, options)
  running.add(child)
  child.once('exit', () => running.delete(child))
  return child
}

/** Ends what this command started; asked twice (the terminal and npm both do), it says so once. */
function end(code = 0) {
  process.exitCode ??= code
  for (const child of running) child.kill()
  servers.splice(0).forEach((server) => void server.close())
}
const servers = []

const isFree = (port) =>
  new Promise((resolve) => {
    const probe = createServer().once('error', () => resolve(false))
    probe.listen(port, '127.0.0.1', () => probe.close(() => resolve(true)))
  })

let localServices

/** Runs the local services and gives their origin once they listen; what else they say is heard line by line. */
function runServices(port, hear, ...args) {
  localServices = start(process.execPath, ['dist-standin/services.mjs', ...args], {
    env: { ...process.env, PORT: port },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  return new Promise((resolve) => {
    localServices.once('exit', resolve)
    createInterface({ input: localServices.stdout }).on('line', (line) => {
      const up = /^listening on (\S+)/.exec(line)
      if (up) resolve(up[1])
      else hear(line)
    })
  })
}

/** Starts the local services and gives their origin and what they have to say; a second start shares the first one's. */
async function startServices(wanted) {
  const shared = await runningServices('.local/services')
  if (shared) {
    say('Sharing the local services of the workbench that is open already; they end with it')
    return { origin: shared, notes: [] }
  }
  say('Starting the local services')
  const notes = []
  const port = (await isFree(wanted.port)) ? wanted.port : '0'
  const origin = await runServices(port, (line) => (opened ? console.log(line) : notes.push(line)))
  if (typeof origin !== 'string') giveUp('The local services did not start: see what is printed above.')
  return { origin, notes }
}

/** Builds the local services anew whenever their code changes, and starts them in the old ones' place. */
function keepServicesCurrent(watcher, port) {
  const sources = ['standin/services', 'contract', 'renderer/services'].map((folder) => resolve(folder) + sep)
  let changed
  let last = Promise.resolve()
  async function renew() {
    const [status] = await once(start(process.execPath, ['tools/build.mjs', 'services'], { stdio: 'inherit' }), 'exit')
    if (status !== 0) {
      say('The local services go on as they were')
      return
    }
    if (running.has(localServices)) {
      localServices.kill()
      await once(localServices, 'exit')
    }
    if (process.exitCode !== undefined) return
    const isUp = typeof (await runServices(port, console.log, 'again')) === 'string'
    say(isUp ? 'The local services run with what has changed' : 'The local services ended: see what is printed above')
  }
  watcher.add(sources)
  watcher.on('all', (_event, file) => {
    if (!sources.some((folder) => file.startsWith(folder)) || file.endsWith('.test.ts')) return
    clearTimeout(changed)
    changed = setTimeout(() => (last = last.then(renew)), 100)
  })
}

/** Opens the workbench in Electron, or gives why that can't be. What lacks is fetched, at each start anew if need be. */
async function openInElectron() {
  if (!hasScreen) return 'there is no screen'
  if (!findRuntime()) {
    say('Fetching the Electron runtime (about 110 MB, once)')
    const certificates = env.NODE_EXTRA_CA_CERTS ?? env.npm_config_cafile
    const options = { env: { ...env, ...(certificates && { NODE_EXTRA_CA_CERTS: certificates }) }, stdio: 'inherit' }
    await once(start(process.execPath, ['tools/fetchRuntime.mjs'], options), 'exit')
  }
  const program = findRuntime()
  if (!program) return 'Electron is not here yet'
  if (process.exitCode !== undefined) return undefined
  say('Opening the workbench')
  const options = { env: { ...env, ...forRoot, ...tellsWindow }, stdio: ['inherit', 'pipe', 'pipe'] }
  const runtime = start(program, command, options)
  const failure = await untilWindow(runtime)
  if (!failure) endWith(runtime)
  return failure && `Electron ended at once: ${failure}`
}

function openInBrowser(reason) {
  say(`Opening the workbench in the browser of this computer (${reason})`)
  endWith(start(process.execPath, ['dist-standin/desktop.cjs', ...command], { env, stdio: 'inherit' }))
}

/** Whoever closes the workbench ends it all. */
function endWith(workbench) {
  const { exitCode, signalCode } = workbench
  if (exitCode !== null || signalCode !== null) end(exitCode ?? 1)
  else workbench.once('exit', (code) => end(code ?? 1))
}

let opened = false
install()
mkdirSync('.local', { recursive: true })
buildIfChanged()
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => end())

const env = { ...process.env, ...second.env }
const settings = readFileSync('settings.json', 'utf8')
const services = new URL(JSON.parse(settings).production.IM)
let notes = []
let port
if (services.hostname === '127.0.0.1' && !env.LANXU_SETTINGS) {
  const local = await startServices(services)
  notes = local.notes
  port = new URL(local.origin).port
  if (local.origin !== services.origin) {
    env.LANXU_SETTINGS = `${process.cwd()}/.local/settings.json`
    writeFileSync(env.LANXU_SETTINGS, settings.replaceAll(services.origin, local.origin))
  }
}

if (dev) {
  const { createServer: createPageServer } = await import('vite')
  const pages = await createPageServer({ configFile: 'vite.config.ts', server: { host: '127.0.0.1' } })
  await pages.listen()
  servers.push(pages)
  if (localServices) keepServicesCurrent(pages.watcher, port)
  env.PAGES_FROM = pages.resolvedUrls.local[0]
  notes.push(`All shared widgets, in every state: ${env.PAGES_FROM}gallery/`)
}

const obstacle = await openInElectron()
if (obstacle && process.exitCode === undefined) openInBrowser(obstacle)
opened = true
notes.forEach((line) => console.log(line))
