import { type ChildProcess, spawn } from 'node:child_process'
import { EventEmitter } from 'node:events'
import { existsSync, mkdirSync, readlinkSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { createInterface, type Interface } from 'node:readline'
import type { Writable } from 'node:stream'
import { setTimeout } from 'node:timers/promises'
import type { CDPSession } from 'playwright-core'

/** Calls and events of the browser itself or of one page. */
export type Session = Pick<CDPSession, 'send' | 'on' | 'off'>

interface Reply {
  id?: number
  sessionId?: string
  method?: string
  params?: unknown
  result?: unknown
  error?: { message: string }
}

/**
 * After a crash of this program its browser still writes down what the pages stored. A second one would cut that short.
 */
export async function untilFree(profile: string) {
  for (const end = Date.now() + 10_000; Date.now() < end && isInUse(profile);) await setTimeout(50)
}

function isInUse(profile: string) {
  try {
    const holder = readlinkSync(join(profile, 'SingletonLock')).split('-').at(-1)
    return process.kill(Number(holder), 0)
  } catch {
    return false
  }
}

/** A running browser, spoken to over a pipe: it ends with this program, however that ends. */
export class Chromium {
  readonly ended: Promise<void>
  readonly #process: ChildProcess
  readonly #pipe: Writable
  readonly #sessions = new Map<string, EventEmitter>()
  readonly #calls = new Map<number, { resolve: (result: unknown) => void; reject: (error: Error) => void }>()
  readonly browser = this.#session()
  #number = 0
  readonly #lines: Interface
  /** Its last words on the terminal. */
  #said = ''

  constructor(
    readonly program: string,
    readonly profile: string,
    readonly switches: string[],
  ) {
    prefer(profile)
    this.#process = spawn(
      program,
      [
        '--remote-debugging-pipe',
        '--no-startup-window',
        `--user-data-dir=${profile}`,
        '--no-first-run',
        '--no-default-browser-check',
        ...switches,
      ],
      // In a group of its own: Ctrl+C in the terminal is this program's to answer.
      { stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'], detached: process.platform !== 'win32' },
    )
    this.ended = new Promise((resolve) => {
      this.#process.once('exit', () => resolve())
      this.#process.once('error', () => resolve())
    })
    void this.ended.then(() => {
      for (const { reject } of this.#calls.values()) reject(this.#farewell())
    })
    this.#lines = createInterface({ input: this.#process.stderr! })
    this.#lines.on('line', (line) => (this.#said = `${this.#said}\n${line}`.slice(-2000)))
    this.#pipe = this.#process.stdio[3] as Writable
    this.#pipe.on('error', () => {})
    this.#read()
  }

  /** The address that a test driver connects to, if a debugging port was asked for. */
  debuggingAddress() {
    return new Promise<string>((resolve, reject) => {
      // Much more is said in the same moment: on a busy computer, it all arrives at once.
      this.#lines.on('line', (line) => {
        const [, address] = /^DevTools listening on (ws:\S+)$/.exec(line) ?? []
        if (address) resolve(address)
      })
      void this.ended.then(() => reject(this.#farewell()))
    })
  }

  #farewell() {
    return new Error(`${this.program} has ended. ${this.#said}`.trim())
  }

  async attach(targetId: string) {
    const { sessionId } = await this.browser.send('Target.attachToTarget', { targetId, flatten: true })
    return this.#session(sessionId)
  }

  /** Waits until it has written everything down. */
  async close() {
    void this.browser.send('Browser.close')
    await Promise.race([this.ended, setTimeout(5000)])
    this.#process.kill('SIGKILL')
    await this.ended
  }

  #session(sessionId = '') {
    const events = new EventEmitter()
    this.#sessions.set(sessionId, events)
    return Object.assign(events, {
      send: (method: string, params: unknown = {}) => {
        const answer = new Promise((resolve, reject) => {
          const id = ++this.#number
          this.#calls.set(id, { resolve, reject })
          this.#pipe.write(`${JSON.stringify({ id, method, params, sessionId: sessionId || undefined })}\0`)
        })
        // Who doesn't wait doesn't mind: the page may have gone meanwhile.
        answer.catch(() => {})
        return answer
      },
    }) as unknown as Session
  }

  #read() {
    let rest = ''
    const output = this.#process.stdio[4] as NodeJS.ReadableStream
    output.setEncoding('utf8').on('data', (part: string) => {
      const messages = (rest + part).split('\0')
      rest = messages.pop() ?? ''
      for (const message of messages) this.#hear(JSON.parse(message) as Reply)
    })
  }

  #hear({ id, sessionId = '', method, params, result, error }: Reply) {
    if (method) this.#sessions.get(sessionId)?.emit(method, params)
    const call = id && this.#calls.get(id)
    if (!id || !call) return
    this.#calls.delete(id)
    if (error) call.reject(new Error(error.message))
    else call.resolve(result)
  }
}

/** An application's window offers neither to translate its pages nor to keep its passwords. */
function prefer(profile: string) {
  const file = join(profile, 'Default', 'Preferences')
  if (existsSync(file)) return
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, JSON.stringify({ translate: { enabled: false }, credentials_enable_service: false }))
}
