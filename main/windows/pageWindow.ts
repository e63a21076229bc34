import { once } from 'node:events'
import { join } from 'node:path'
import { BrowserWindow, type BrowserWindowConstructorOptions, type WebContents } from 'electron'
import { goOnToSites, roamSites, stayInside } from './navigation'

interface Kind {
  /** Whether the page can talk to the main process. */
  bridge: boolean
  /** Where the page may go. */
  confine: (page: WebContents) => void
  /** What becomes of the window when the page's process has crashed. */
  outlive?: (window: BrowserWindow) => void
}

const kinds = {
  application: { bridge: true, confine: stayInside, outlive: revive },
  // A reload would rent a second time, and a dead window be in the way of the next.
  stream: { bridge: true, confine: stayInside, outlive: (window) => window.destroy() },
  payment: { bridge: true, confine: goOnToSites },
  site: { bridge: false, confine: roamSites },
  splash: { bridge: false, confine: stayInside },
} satisfies Record<string, Kind>

interface Options extends Omit<BrowserWindowConstructorOptions, 'webPreferences'> {
  /** Embedded web views are allowed. */
  webview?: boolean
  /** Its timers keep time while nobody sees it. */
  awake?: boolean
}

const onMac = process.platform === 'darwin'
export const icon = join(__dirname, 'static', '256x256.png')

/** Makes every window of the application and loads its page, which is kept apart from the system and sandboxed. */
export function pageWindow(kind: keyof typeof kinds, address: string, { webview, awake, ...options }: Options) {
  const { bridge, confine, outlive }: Kind = kinds[kind]
  const window = new BrowserWindow({
    autoHideMenuBar: true,
    icon,
    // There the pages leave the buttons to the system, which a window without any frame lacks.
    ...(onMac && bridge && options.frame === false && { titleBarStyle: 'hidden' }),
    ...options,
    webPreferences: {
      sandbox: true,
      contextIsolation: true,
      backgroundThrottling: !awake,
      // The viewer of PDF files is one.
      plugins: true,
      ...(bridge && {
        preload: join(__dirname, 'preload.cjs'),
        webviewTag: webview,
        experimentalFeatures: true,
        scrollBounce: onMac,
      }),
    },
  })
  confine(window.webContents)
  window.webContents.on('render-process-gone', () =>
    // Until the event is over, the page can't load anything.
    setImmediate(() => {
      if (!window.isDestroyed()) outlive?.(window)
    }),
  )
  window.loadURL(address).catch((error: Error) => {
    // A load that its window or another load cuts short counts as failed, too.
    // Its message holds the address, and the route of a rented computer somebody's password.
    if (!window.isDestroyed()) console.error(error.message.split('#')[0])
  })
  return window
}

/** In ms. A page that crashes again so soon would do so for ever. */
const soon = 60_000
const crashes = new WeakMap<BrowserWindow, number>()

function revive(window: BrowserWindow) {
  const last = crashes.get(window) ?? -Infinity
  crashes.set(window, performance.now())
  if (performance.now() - last > soon) window.webContents.reload()
}

/** Shows the window at the first sight of its page. A page that shows nothing yet is never "ready": it is then loaded. */
export async function showOnceReady(window: BrowserWindow) {
  await Promise.race([once(window, 'ready-to-show'), once(window.webContents, 'did-finish-load')])
  window.show()
}
