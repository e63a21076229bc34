/*
 * Finds a Chromium browser by testing which of the usual paths exist, and gets what the tests
 * lack. What is missing is worked out from that same search and from the fonts that fontconfig
 * lists. Only root on Linux gets packages installed; others receive a sentence to show, and
 * undefined means that all is there.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/**
 * Goes folder by folder, so an earlier folder in PATH wins over an earlier name.
 */
const onPath = (names) =>
  (process.env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name)))

const places = {
  linux: () => onPath(['chromium', 'google-chrome', 'google-chrome-stable', 'chromium-browser', 'microsoft-edge']),
  darwin: () =>
    ['Google Chrome', 'Chromium', 'Microsoft Edge'].map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`),
  // A variable that isn't set adds no folder, as flatMap drops the empty list.
  win32: () =>
    ['PROGRAMFILES', 'PROGRAMFILES(X86)', 'LOCALAPPDATA']
      .flatMap((name) => process.env[name] ?? [])
      .flatMap((folder) => [
        join(folder, 'Google/Chrome/Application/chrome.exe'),
        join(folder, 'Chromium/Application/chrome.exe'),
        join(folder, 'Microsoft/Edge/Application/msedge.exe'),
      ]),
}

/** The Chromium, Chrome or Edge of this computer; `BROWSER_PATH` names another one. */
export function findBrowser() {
  // Taken as it is, without looking whether the file exists.
  if (process.env.BROWSER_PATH) return process.env.BROWSER_PATH
  return (places[process.platform] ?? places.linux)().find((path) => existsSync(path))
}

/**
 * Without fc-list there is no output, which counts as no font; hence fontconfig is among the
 * packages.
 */
const hasChineseFont = () =>
  process.platform !== 'linux' || spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim()

/** The Debian packages that the tests lack here. */
const missingPackages = () => [
  ...(findBrowser() ? [] : ['chromium']),
  ...(hasChineseFont() ? [] : ['fontconfig', 'fonts-noto-cjk']),
]

/** Gets a browser and a Chinese font from the system's packages, or gives the sentence that says what to do. */
export function provideBrowser(say) {
  const packages = missingPackages()
  if (!packages.length) return undefined
  const apt = (...args) =>
    spawnSync('apt-get', args, { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }).status
  if (process.platform === 'linux' && process.getuid?.() === 0) {
    say(`Installing ${packages.join(' and ')} for the tests`)
    apt('update')
    apt('install', '-y', '--no-install-recommends', ...packages)
  }
  // Looks again instead of trusting apt's exit status.
  const missing = missingPackages()
  return missing.length
    ? `The tests need ${missing.join(' and ')}: install them with your system's packages, then try again.`
    : undefined
}
