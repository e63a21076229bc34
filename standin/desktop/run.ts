import { mkdirSync } from 'node:fs'
import inspector from 'node:inspector'
import Module, { createRequire } from 'node:module'
import { join, resolve } from 'node:path'
import { findBrowser } from '../../tools/browser.mjs'
import { onceStarterIsGone } from '../starter'
import { app } from './app'
import { Chromium, untilFree } from './browser/chromium'
import { ChromiumHost } from './browser/chromiumHost'
import { display } from './browser/host'
import { openPassage } from './browser/passage'
import { TabsHost } from './browser/tabsHost'
import * as electron from './electron'
import { guard } from './missing'
import { pageServer } from './pages/server'

/**
 * Runs an application's main process as the desktop runtime does, and shows its windows in the system's browser. Test
 * drivers start it exactly as they start the runtime itself.
 */
const require = createRequire(__filename)
const args = process.argv.slice(2)
const folderIndex = args.findIndex((arg, index) => !arg.startsWith('-') && args[index - 1] !== '-r')
const folder = resolve(args[folderIndex] ?? '.')
const isDriven = args.includes('--remote-debugging-port=0')
const { version } = require('electron/package.json') as { version: string }

/** Modules that are missing here fail with a clear sentence too. */
const offered = new Proxy<Record<string, unknown>>(electron, {
  get: (modules, name: string) => modules[name] ?? (/^[a-zA-Z]+$/.test(name) ? guard(name, {}) : undefined),
})

const modules = Module as unknown as { _load: (name: string, ...rest: unknown[]) => unknown }
const load = modules._load
modules._load = (name, ...rest) => (/^electron(\/(main|common))?$/.test(name) ? offered : load(name, ...rest))

Object.defineProperty(process, 'versions', { value: { ...process.versions, electron: version } })
Object.assign(process, { type: 'browser', defaultApp: true, resourcesPath: join(folder, 'resources') })
if (args.some((arg) => arg.startsWith('--inspect'))) inspector.open(0, '127.0.0.1')

let letReady = () => {}
app.run(folder, new Promise((resolve) => (letReady = resolve)), async () => display.host?.end())

// What a test driver loads first expects the whole command line, the main process only its own part.
args.forEach((file, index) => args[index - 1] === '-r' && require(resolve(file)))
process.argv = [process.argv[0] ?? '', ...args.slice(folderIndex)]

function end() {
  app.quit()
  // A window that doesn't agree has no say any more.
  setTimeout(() => app.exit(), 3000).unref()
}
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, end)
onceStarterIsGone(end)

require(folder)
// From here on a mistake of the main process doesn't end it, as on the desktop.
process.on('uncaughtException', (error) => electron.dialog.showErrorBox('主进程发生错误', error.stack ?? error.message))
process.on('unhandledRejection', (reason) => console.error(reason))
setImmediate(() => void (app.hasEnded || start().catch(giveUp)))

async function start() {
  const hasScreen = process.platform !== 'linux' || Boolean(process.env.DISPLAY ?? process.env.WAYLAND_DISPLAY)
  const program = isDriven || hasScreen ? findBrowser() : undefined
  if (!program && isDriven) {
    giveUp('No Chromium, Chrome or Edge was found: install one, or name its program in BROWSER_PATH.')
    return
  }
  const userData = app.getPath('userData')
  mkdirSync(userData, { recursive: true })
  await pageServer.start(userData)
  const own = program ? startChromium(program, join(userData, 'browser')) : undefined
  // A screen that is named may be out of reach.
  const host = isDriven ? await own : await own?.catch(() => undefined)
  display.host = host ?? openToBrowsers()
  letReady()
}

function giveUp(reason: unknown) {
  console.error(reason)
  app.exit(1)
}

const withoutScreen = ['--remote-debugging-port=0', '--headless=new', '--screen-info={1920x1080}']
/** A window appears before it can be told its place, or to stay hidden. */
const smallAtFirst = ['--window-size=400,600', '--window-position=480,200']

/** Application windows on the screen; a test driver sees them without one. */
async function startChromium(program: string, profile: string) {
  await untilFree(profile)
  const chromium = new Chromium(program, profile, [
    // As on the desktop, pages may open windows and play sounds by themselves.
    '--disable-popup-blocking',
    '--autoplay-policy=no-user-gesture-required',
    // The main window's page asks for that.
    '--disable-background-timer-throttling',
    '--disable-renderer-backgrounding',
    // In place of `flushStorageData`.
    '--enable-aggressive-domstorage-flushing',
    ...app.commandLine.forBrowser(),
    ...(isDriven ? [...withoutScreen, ...(await openPassage())] : smallAtFirst),
    ...(process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : []),
  ])
  if (isDriven) process.stderr.write(`\nDevTools listening on ${await chromium.debuggingAddress()}\n`)
  return new ChromiumHost(chromium, !isDriven).prepare()
}

/** Somebody may sit before another screen, or have a browser of another kind. */
function openToBrowsers() {
  const host = new TabsHost()
  console.log(`The workbench opens in any browser at ${pageServer.openEntrance(() => host.entrance)}`)
  return host
}
