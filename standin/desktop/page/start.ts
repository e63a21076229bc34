import { contextBridge, isolated } from './contextBridge'
import { drawForSystem } from './draw'
import { hearKeys } from './keys'
import { ipcRenderer, report } from './link'
import { followTabs } from './tabs'

type Preload = (
  require: (name: string) => unknown,
  module: object,
  exports: object,
  process: object,
  ...globals: object[]
) => void

/** Browsers keep to themselves where a file lies. */
const webUtils = { getPathForFile: () => '' }

/** Runs the window's preload script as the desktop does: apart from the page, with nothing but `electron` to require. */
export function run(process: object, preload: Preload) {
  report('start')
  const require = (name: string) => {
    if (name === 'electron') return { ipcRenderer, contextBridge, webUtils }
    throw new Error(`module not found: ${name}`)
  }
  const module = { exports: {} }
  const own = isolated(window)
  preload(require, module, module.exports, process, own, own, own)
  follow()
  hearKeys()
  drawForSystem()
  followTabs()
}

/** Tells how far the page has come. */
function follow() {
  document.addEventListener('DOMContentLoaded', () => {
    report('dom-ready')
    new MutationObserver(() => report('title')).observe(document.head, { childList: true, subtree: true })
  })
  window.addEventListener('load', () => setTimeout(() => report('load')))
  awaitContent()
  window.navigation.addEventListener('currententrychange', () => report('move'))
  window.addEventListener('resize', () => report('resize'))
  window.addEventListener('pointerdown', () => report('touch'), true)
}

/** The browser's own mark of the first content never comes for what fades in, nor in a window that isn't shown yet. */
function awaitContent() {
  const hasContent = document.body?.innerText.trim() || document.querySelector('img, svg, canvas, video')
  const next = hasContent ? () => report('paint') : awaitContent
  if (document.hidden) setTimeout(next, 50)
  else requestAnimationFrame(next)
}
