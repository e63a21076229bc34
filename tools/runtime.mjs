import { existsSync, readFileSync } from 'node:fs'
import { createInterface } from 'node:readline'

/** Electron's own program, once it has been fetched. */
export function findRuntime(folder = 'node_modules/electron') {
  if (!existsSync(`${folder}/path.txt`)) return undefined
  const program = `${folder}/dist/${readFileSync(`${folder}/path.txt`, 'utf8')}`
  return existsSync(program) ? program : undefined
}

/** Electron can't run without one. */
export const hasScreen = process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)

/** What Electron needs to start at all where the user is the computer's administrator. */
export const forRoot = process.platform === 'linux' && process.getuid() === 0 ? { ELECTRON_DISABLE_SANDBOX: '1' } : {}

/** Gives the application user data of its own: one that shared another's would only hand over to it. */
export const withUserData = (folder) =>
  // On Linux without an argument that the application would see.
  process.platform === 'linux'
    ? { env: { XDG_CONFIG_HOME: folder }, args: [] }
    : { env: {}, args: [`--user-data-dir=${folder}`] }

/** Has the application say when it has a window, which `untilWindow` waits for. */
export const tellsWindow = { TELLS_WINDOW: '1' }

/** Some systems forbid its sandbox or lack a library: it then ends at once. Gives why, if it does so before its first window. */
export async function untilWindow(runtime) {
  let said = ''
  const keep = (part) => void (said += part)
  const { stdout, stderr } = runtime
  stderr.setEncoding('utf8').on('data', keep)
  const failure = await new Promise((resolve) => {
    // Who has run for so long has a window, even if its output doesn't arrive here.
    const patience = setTimeout(resolve, 20_000)
    // The application says so, to this command only.
    createInterface({ input: stdout }).on('line', (line) => (line === 'window-created' ? resolve() : console.log(line)))
    runtime.once('error', ({ message }) => resolve(message))
    runtime.once('close', (code, signal) => {
      clearTimeout(patience)
      resolve(code === 0 ? undefined : (reasonIn(said) ?? `${signal ?? code}`))
    })
  })
  if (!failure) {
    stderr.off('data', keep).pipe(process.stderr)
    process.stderr.write(said)
  }
  return failure
}

/** Without the place in Electron's own code that stands before each line. */
function reasonIn(said) {
  const lines = said.split('\n').filter((line) => line.trim())
  const line = lines.find((line) => line.includes('FATAL')) ?? lines.at(-1)
  return line?.replace(/^\[.*?\]\s*/, '').trim()
}
