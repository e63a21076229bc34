import { spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { _electron, type Page } from 'playwright-core'
import { expect, vi } from 'vitest'
import { withUserData } from '../../tools/runtime.mjs'
import { killBrowser } from './processes'
import { type Services, startServices } from './services'

const root = fileURLToPath(new URL('../..', import.meta.url))

/** How long a page may take for anything: a busy machine is no fault. */
const timeout = 60_000

/** The stand-in for Electron, where Electron's package would look for it under the name that it has on this system. */
const { ELECTRON_OVERRIDE_DIST_PATH: standin } = process.env
const program = { win32: 'electron.cmd', darwin: 'electron' }[process.platform as string]
const executablePath = standin && program && join(standin, program)

interface Options {
  /** As typed behind the program: the last one may be a link of the application. */
  args?: string[]
  /** Replaces single values of the settings. */
  settings?: object
  /** The application's folder, where it isn't this project. */
  application?: string
  /** Another workbench, whose services this one works with too, for somebody else. */
  beside?: { services: Services }
}

export type Workbench = Awaited<ReturnType<typeof openWorkbench>>

/**
 * Starts the built application as on a new computer: its user data is its own, and empty. So are the services behind it,
 * unless it opens beside another one.
 */
export async function openWorkbench({ args = [], settings = {}, application: cwd = root, beside }: Options = {}) {
  const folder = await mkdtemp(join(tmpdir(), 'workbench-'))
  const userData = join(folder, 'user')
  const settingsFile = join(folder, 'settings.json')
  const services = beside?.services ?? (await startServices(join(folder, 'services')))
  const endServices = async () => {
    if (!beside) await services.stop()
  }
  await mkdir(userData)
  await writeFile(settingsFile, JSON.stringify({ ...(await settingsFor(services.origin)), ...settings }))

  const own = withUserData(userData)
  const env = { ...process.env, ...own.env, LANXU_SETTINGS: settingsFile } as Record<string, string>
  const command = (args: string[]) => ({ args: [...own.args, '.', ...args], cwd, env, executablePath })
  const launch = async () => {
    const application = await _electron.launch({ ...command(args), timeout })
    application.context().setDefaultTimeout(timeout)
    return application
  }
  let application = await launch().catch(async (failure: unknown) => {
    await endServices()
    throw failure
  })

  /** The window whose address contains the text, which may be about to open. */
  const window = (part: string) =>
    vi.waitUntil(() => application.windows().find((page) => page.url().includes(part)), { timeout })

  return {
    get application() {
      return application
    },
    services,
    folder,
    window,
    /** The workbench itself, which comes after the splash. */
    mainWindow: () => window('/index.html'),
    /** Starts the program a second time, as a link does. Gives its exit code. */
    async startAgain(...args: string[]) {
      // Straight to the script: a shell would read "&" in a link.
      const program = standin
        ? [process.execPath, join(standin, 'electron')]
        : [createRequire(import.meta.url)('electron') as string]
      const [first = '', ...rest] = [...program, ...command(args).args]
      const [code] = (await once(spawn(first, rest, { cwd, env }), 'exit')) as [number | null]
      return code
    },
    /** Ends the program in the middle of its work, and starts it again on the same computer. */
    async killAndRestart() {
      await untilWritten(await window('/index.html'), await application.evaluate(({ app }) => app.getPath('userData')))
      const program = application.process()
      const ended = once(program, 'exit')
      if (process.platform === 'win32') {
        // There the program stands behind a shell, which would end alone.
        spawnSync('taskkill', ['/pid', String(program.pid), '/t', '/f'])
      } else {
        killBrowser(folder)
        program.kill('SIGKILL')
      }
      await ended
      application = await launch()
    },
    async close() {
      await application.close()
      await endServices()
      await rm(folder, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}

/** Waits until all that the page has stored so far is on the disk, where the browser writes it in its own time. */
async function untilWritten(page: Page, userData: string) {
  const mark = `written-${Date.now()}`
  // The file consists of blocks, and the end of one may cut a mark in two.
  await page.evaluate((text) => localStorage.setItem('written', text), mark + mark)
  const isWritten = async () => {
    const files = await readdir(userData, { recursive: true })
    const logs = files.filter((file) => /Local Storage.leveldb.\d+\.log$/.test(file))
    const contents = await Promise.all(logs.map((file) => readFile(join(userData, file), 'latin1')))
    return contents.some((content) => content.includes(mark))
  }
  await expect.poll(isWritten).toBe(true)
}

/** The same with its window. */
export async function openWindow(options?: Options) {
  const workbench = await openWorkbench(options)
  return { workbench, page: await workbench.mainWindow() }
}

/** The shipped settings, leading to these services. */
async function settingsFor(services: string) {
  const shipped = await readFile(join(root, 'settings.json'), 'utf8')
  const { origin } = new URL((JSON.parse(shipped) as { launch_url: string }).launch_url)
  return JSON.parse(shipped.replaceAll(origin, services)) as object
}
