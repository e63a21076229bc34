import { shell, type WebContents } from 'electron'
import { askBeforeLeaving } from './leaving'
import { isApplicationPage } from './pages'

export const isWebAddress = (address: string) => /^https?:\/\//i.test(address)

/** Application pages have the bridge, so their windows go nowhere else; links out of them open in the browser. */
export function stayInside(page: WebContents) {
  goOnlyTo(isApplicationPage, page)
  openLinksInBrowser(page)
  page.on('will-attach-webview', (event, access, { src = '' }) => {
    // It could ask for more access than the page around it has.
    delete access.preload
    access.nodeIntegration = false
    if (!isWebAddress(src)) refuse(event, src)
  })
  page.on('did-attach-webview', (_event, view) => {
    goOnlyTo(isWebAddress, view)
    openLinksInBrowser(view)
  })
}

/** A payment begins on an application page and goes on at the provider's site. */
export function goOnToSites(page: WebContents) {
  goOnlyTo((address) => isApplicationPage(address) || isWebAddress(address), page)
  askBeforeLeaving(page)
  openLinksInBrowser(page)
}

/** A site of its own behaves as in a browser, further windows included. */
export function roamSites(page: WebContents) {
  goOnlyTo(isWebAddress, page)
  askBeforeLeaving(page)
  page.setWindowOpenHandler(({ url }) =>
    isWebAddress(url)
      ? { action: 'allow', overrideBrowserWindowOptions: { webPreferences: { plugins: true } } }
      : { action: 'deny' },
  )
  page.on('did-create-window', ({ webContents }) => roamSites(webContents))
}

function goOnlyTo(allowed: (address: string) => boolean, page: WebContents) {
  page.on('will-navigate', (event) => {
    if (!allowed(event.url)) refuse(event, event.url)
  })
}

function refuse(event: { preventDefault: () => void }, address: string) {
  event.preventDefault()
  console.error(`A page may not go on to ${address}`)
}

function openLinksInBrowser(page: WebContents) {
  page.setWindowOpenHandler(({ url }) => {
    if (isWebAddress(url)) void shell.openExternal(url)
    return { action: 'deny' }
  })
}
