import { spawn } from 'node:child_process'
import { EventEmitter, once } from 'node:events'
import { mkdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { SingleInstance } from './singleInstance'
import { CommandLine } from './system/commandLine'
import { dataFolder, systemFolder } from './system/folders'

interface Manifest {
  name?: string
  productName?: string
  version?: string
}

/** What a window is to the application's life. */
interface Closable {
  close(): void
  destroy(): void
}

export const openWindows = new Set<Closable>()

/** An event that a listener may prevent, as Electron hands it over. */
export class PreventableEvent {
  defaultPrevented = false

  preventDefault() {
    this.defaultPrevented = true
  }
}

/** How this program was started, before its arguments are cut down to the main process's own. */
const [program = '', ...given] = process.argv.slice(1)

class App extends EventEmitter {
  readonly commandLine = new CommandLine(process.argv)
  /** Started from its folder, as during development. */
  readonly isPackaged = false
  readonly #paths = new Map<string, string>()
  readonly #instance = new SingleInstance()
  #folder = process.cwd()
  #manifest: Manifest = {}
  #ready = Promise.resolve()
  #badgeCount = 0
  /** The command lines to start at the end. */
  readonly #next: [program: string, args: string[]][] = []
  #quitting = false
  #ended = false
  #tidyUp: (() => Promise<void>) | undefined

  /**
   * Called by the program that runs the main process. Without it, in plain Node as in unit tests, the application counts
   * as ready and its end ends nothing.
   */
  run(folder: string, ready: Promise<void>, tidyUp: () => Promise<void>) {
    this.#folder = resolve(folder)
    this.#manifest = JSON.parse(readFileSync(join(this.#folder, 'package.json'), 'utf8')) as Manifest
    this.#tidyUp = tidyUp
    this.#ready = ready
    // Apart from the promise: a test driver replaces `emit` and holds the event back until it has connected.
    void ready.then(() => {
      this.emit('ready', new PreventableEvent(), {})
      this.#instance.listen(({ args, folder, data }) => this.emit('second-instance', {}, args, folder, data))
    })
  }

  get hasEnded() {
    return this.#ended
  }

  whenReady() {
    return this.#ready
  }

  requestSingleInstanceLock(additionalData: Record<string, unknown> = {}) {
    return this.#instance.request(this.getPath('userData'), additionalData)
  }

  getName() {
    return this.#manifest.productName ?? this.#manifest.name ?? 'Electron'
  }

  getVersion() {
    return this.#manifest.version ?? process.versions.electron ?? ''
  }

  getAppPath() {
    return this.#folder
  }

  getPath(name: Parameters<Electron.App['getPath']>[0]): string {
    const path = this.#paths.get(name) ?? systemFolder(name) ?? this.#ownFolder(name)
    if (!path) throw new Error(`Failed to get '${name}' path`)
    return path
  }

  #ownFolder(name: string) {
    if (name === 'appData') return dataFolder()
    if (name === 'userData')
      return resolve(this.commandLine.getSwitchValue('user-data-dir') || join(this.getPath('appData'), this.getName()))
    return undefined
  }

  setPath(name: string, path: string) {
    mkdirSync(path, { recursive: true })
    this.#paths.set(name, path)
  }

  /** Only an installed application has shortcuts that it could match. */
  setAppUserModelId(_id: string) {}

  getBadgeCount() {
    return this.#badgeCount
  }

  setBadgeCount(count = 0) {
    this.#badgeCount = count
    return true
  }

  relaunch({ execPath, args = given }: Electron.RelaunchOptions = {}) {
    this.#next.push(execPath ? [execPath, args] : [process.execPath, [program, ...args]])
  }

  /** Ends once every window has agreed to close. */
  quit() {
    if (this.#quitting || this.#ended) return
    const event = new PreventableEvent()
    this.emit('before-quit', event)
    if (event.defaultPrevented) return
    this.#quitting = true
    for (const window of openWindows) window.close()
    if (!openWindows.size) this.#finish()
  }

  /** A window or its page refused to close. */
  quitRefused() {
    this.#quitting = false
  }

  windowClosed(window: Closable) {
    openWindows.delete(window)
    if (openWindows.size || this.#ended) return
    if (this.#quitting) this.#finish()
    else if (!this.emit('window-all-closed')) this.quit()
  }

  #finish() {
    const event = new PreventableEvent()
    this.emit('will-quit', event)
    if (event.defaultPrevented) this.#quitting = false
    else this.exit()
  }

  /** Asks nobody. */
  exit(code = 0) {
    if (this.#ended) return
    this.#ended = true
    for (const window of openWindows) window.destroy()
    this.emit('quit', {}, code)
    this.#instance.stopListening()
    void this.#tidyUp?.().finally(() => {
      // Only now is the folder of user data free for the next start.
      this.#instance.release()
      if (this.#next.length) this.#startAgain()
      else process.exit(code)
    })
  }

  /** Whoever started this program ends with it, so it stays until the next run is over. */
  #startAgain() {
    const next = this.#next.map(([program, args]) => spawn(program, args, { stdio: 'inherit' }))
    for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const)
      process.on(signal, () => next.forEach((run) => run.kill(signal)))
    void Promise.all(next.map((run) => once(run, 'exit'))).then(([end]) => process.exit(end?.[0] as number))
  }
}

export const app = new App()
