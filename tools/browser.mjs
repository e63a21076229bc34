import { spawnSync } from 'node:child_process'
import { runnerImport } from 'vite'

/** The Debian packages that the tests lack here. */
async function missingPackages() {
  const { module } = await runnerImport('./standin/desktop/browser/findBrowser.ts')
  const browser = await Promise.resolve()
    .then(module.findBrowser)
    .catch(() => undefined)
  const font = process.platform !== 'linux' || spawnSync('fc-list', [':lang=zh'], { encoding: 'utf8' }).stdout?.trim()
  return [...(browser ? [] : ['chromium']), ...(font ? [] : ['fontconfig', 'fonts-noto-cjk'])]
}

/** Gets a browser and a Chinese font from the system's packages, or gives the sentence that says what to do. */
export async function provideBrowser(say) {
  const packages = await missingPackages()
  if (!packages.length) return undefined
  if (process.platform === 'linux' && process.getuid?.() === 0) {
    say(`Installing ${packages.join(' and ')} for the tests`)
    const options = { stdio: 'ignore', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } }
    spawnSync('apt-get', ['update'], options)
    spawnSync('apt-get', ['install', '-y', '--no-install-recommends', ...packages], options)
  }
  const missing = await missingPackages()
  return missing.length
    ? `The tests need ${missing.join(' and ')}: install them with your system's packages, then try again.`
    : undefined
}
