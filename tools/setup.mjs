import { spawnSync } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

/** What `npm start` and `npm test` need before anything else. Runs before any package is installed. */

process.chdir(fileURLToPath(new URL('..', import.meta.url)))

export const say = (text) => console.log(`\x1b[36m>\x1b[0m ${text}`)

/** Ends the command with one sentence that names the remedy. */
export function giveUp(sentence) {
  console.error(`\x1b[31m${sentence}\x1b[0m`)
  process.exit(1)
}

const digest = (text) => createHash('sha256').update(text).digest('hex')
const read = (file) => (existsSync(file) ? readFileSync(file, 'utf8') : '')

function note(file, text) {
  mkdirSync('.local', { recursive: true })
  writeFileSync(file, text)
}

function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  const canBuild = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19)
  if (!canBuild) {
    const { node } = process.versions
    giveUp(`Node.js ${node} is too old: install 22.12 or newer from nodejs.org (20.19 and 20.20 will do, too).`)
  }
}

function npm(...args) {
  const own = process.env.npm_execpath
  const [program, first] = own?.endsWith('.js') ? [process.execPath, [own]] : ['npm', []]
  const { status, signal } = spawnSync(program, [...first, ...args], {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: program === 'npm' && process.platform === 'win32',
  })
  if (signal) process.exit(1)
  return status
}

/** Installs what the lock file names, unless it is there. */
export function install() {
  checkNode()
  const installed = 'node_modules/.installed'
  const wanted = digest(readFileSync('package-lock.json'))
  if (read(installed) === wanted) return
  say('Installing packages (about a minute, once)')
  // Older npm versions stumble over some packages; a newer one is fetched as a package like any other.
  if (npm('ci', '--loglevel=error') !== 0 && npm('exec', '--yes', 'npm@11', '--', 'ci', '--loglevel=error') !== 0) {
    giveUp('The packages could not be installed: check the network connection and the npm registry, then try again.')
  }
  writeFileSync(installed, wanted)
}

const sources = ['contract', 'main', 'preload', 'renderer', 'standin', 'static', 'tools/build.mjs']
const given = process.env.LANXU_SETTINGS || []
const settings = ['vite.config.ts', 'package.json', 'package-lock.json', 'settings.json'].concat(given)

const filesBelow = (path) =>
  statSync(path).isDirectory()
    ? readdirSync(path, { recursive: true, withFileTypes: true })
        .filter((entry) => entry.isFile())
        .map((entry) => `${entry.parentPath}/${entry.name}`)
    : [path]

function fingerprint() {
  const files = [...sources, ...settings].flatMap(filesBelow).toSorted()
  return digest(files.map((file) => `${file} ${statSync(file).size} ${statSync(file).mtimeMs}`).join('\n'))
}

/** Builds everything, unless nothing has changed since the last time. */
export function buildIfChanged() {
  const built = '.local/built'
  const wanted = fingerprint()
  if (read(built) === wanted && existsSync('dist') && existsSync('dist-standin')) return
  say('Building')
  rmSync(built, { force: true })
  // In a process of its own: building leaves its environment set for production.
  const { status } = spawnSync(process.execPath, ['tools/build.mjs'], { stdio: 'inherit' })
  if (status !== 0) giveUp('The build failed: see what is printed above.')
  note(built, wanted)
}
