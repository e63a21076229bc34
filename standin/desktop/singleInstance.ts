import {
  existsSync,
  type FSWatcher,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  watch,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'

interface Start {
  args: string[]
  folder: string
  data: Record<string, unknown>
}

/** How long a later start waits for the running application to take its arguments. */
const patience = 3000

/**
 * One running application for each user-data folder. The first start holds a file there; a later one leaves its
 * arguments beside it and ends. If nobody takes them, the file is a dead application's, even if its process id lives on
 * as another program's.
 */
export class SingleInstance {
  #lock = ''
  #post = ''
  #watcher: FSWatcher | undefined
  #waiting: Start[] = []
  #listener: ((start: Start) => void) | undefined

  get held() {
    return this.#lock !== ''
  }

  request(userData: string, data: Record<string, unknown>) {
    if (this.held) return true
    const lock = join(userData, 'running')
    const post = join(userData, 'starts')
    mkdirSync(post, { recursive: true })
    if (!take(lock)) {
      if (handOver(lock, post, { args: process.argv, folder: process.cwd(), data })) return false
      rmSync(lock, { force: true })
      if (!take(lock)) return false
    }
    this.#lock = lock
    this.#post = post
    this.#watcher = watch(post, () => this.#collect())
    this.#watcher.unref()
    return true
  }

  /** Later starts are told from now on, also those that came before. */
  listen(listener: (start: Start) => void) {
    this.#listener = listener
    this.#tell()
  }

  /** A start that comes now waits until the lock is free, and goes on by itself. */
  stopListening() {
    this.#watcher?.close()
  }

  release() {
    if (!this.held) return
    this.stopListening()
    rmSync(this.#lock, { force: true })
    this.#lock = ''
  }

  #collect() {
    for (const name of readdirSync(this.#post).filter((name) => name.endsWith('.json'))) {
      const file = join(this.#post, name)
      this.#waiting.push(JSON.parse(readFileSync(file, 'utf8')) as Start)
      rmSync(file)
    }
    this.#tell()
  }

  #tell() {
    if (this.#listener) this.#waiting.splice(0).forEach(this.#listener)
  }
}

function take(lock: string) {
  try {
    writeFileSync(lock, String(process.pid), { flag: 'wx' })
    return true
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EEXIST') return false
    throw error
  }
}

/** Gives whether the arguments were taken. Blocks, since the main process wants its answer at once. */
function handOver(lock: string, post: string, start: Start) {
  const file = join(post, `${process.pid}.json`)
  writeFileSync(`${file}.part`, JSON.stringify(start))
  renameSync(`${file}.part`, file)
  const pause = new Int32Array(new SharedArrayBuffer(4))
  for (const end = Date.now() + patience; Date.now() < end && holderLives(lock); Atomics.wait(pause, 0, 0, 10))
    if (!existsSync(file)) return true
  rmSync(file, { force: true })
  return false
}

function holderLives(lock: string) {
  try {
    process.kill(Number(readFileSync(lock, 'utf8')), 0)
    return true
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM'
  }
}
