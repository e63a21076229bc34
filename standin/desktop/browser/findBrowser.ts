/*
 * Finds the executable of a Chromium-family browser on Windows, macOS or Linux. It builds the list
 * of possible paths for the platform, or takes the one path from the environment, and gives the
 * first that may be executed; if none may, it throws.
 */
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const linux = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'microsoft-edge']
const mac = ['Google Chrome', 'Chromium', 'Microsoft Edge']
const windows = [
  'Google\\Chrome\\Application\\chrome.exe',
  'Microsoft\\Edge\\Application\\msedge.exe',
  'Chromium\\Application\\chrome.exe',
]

function candidates() {
  const { env } = process
  if (process.platform === 'win32')
    return [env.PROGRAMFILES, env['PROGRAMFILES(X86)'], env.LOCALAPPDATA].flatMap((folder) =>
      folder ? windows.map((program) => join(folder, program)) : [],
    )
  if (process.platform === 'darwin')
    return ['/Applications', join(env.HOME ?? '', 'Applications')].flatMap((folder) =>
      mac.map((name) => join(folder, `${name}.app`, 'Contents', 'MacOS', name)),
    )
  // Names go before folders: a `chromium` in the last folder of PATH wins over a `google-chrome`
  // in the first.
  return linux.flatMap((name) => (env.PATH ?? '').split(delimiter).map((folder) => join(folder, name)))
}

/** The program that shows the windows: the one named by `BROWSER_PROGRAM`, else the system's Chromium, Chrome or Edge. */
export function findBrowser() {
  const named = process.env.BROWSER_PROGRAM
  // A named program that fails the check is an error; the usual places aren't tried then.
  const found = (named ? [named] : candidates()).find(isProgram)
  if (found) return found
  throw new Error(
    named
      ? `BROWSER_PROGRAM names no program: ${named}`
      : 'No Chromium, Chrome or Edge was found: install one, or name its program in the environment variable BROWSER_PROGRAM.',
  )
}

function isProgram(path: string) {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}
