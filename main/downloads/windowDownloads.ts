import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { app, type DownloadItem, session, type WebContents } from 'electron'
import { freePath } from './fileNames'
import { longestSilence } from './patience'

interface Order {
  address: string
  begin: (item: DownloadItem) => void
}

/** A window's download is started by its address and begins as an event of the session: these wait for theirs. */
const orders: Order[] = []

export const routeDownloads = () =>
  session.defaultSession.on('will-download', (_event, item) => {
    const address = new URL(item.getURLChain()[0] ?? item.getURL()).href
    const index = orders.findIndex((order) => order.address === address)
    const [order] = index < 0 ? [] : orders.splice(index, 1)
    if (order) order.begin(item)
    else item.setSavePath(freePath(join(app.getPath('downloads'), item.getFilename())))
  })

interface Wishes {
  /** Where to save, given the name that the download itself carries; nowhere ends it. */
  place: (ownName: string) => string | undefined
  onProgress?: (share: number | undefined) => void
  onPause?: () => void
  onInterruption?: () => void
}

/** Lets a page's window fetch a file, in one piece. Ends as soon as the download has ended, well or not. */
export function downloadInWindow(page: WebContents, url: string, wishes: Wishes) {
  return new Promise<{ state: 'completed' | 'cancelled' | 'interrupted'; path: string }>((resolve) => {
    let item: DownloadItem | undefined
    let received = -1
    let over = false
    const watch = setInterval(() => {
      const now = item?.getReceivedBytes() ?? 0
      if (now === received && !item?.isPaused()) giveUp()
      received = now
    }, longestSilence)

    /** Nobody continues an interrupted download, and it would never end by itself. */
    function giveUp() {
      wishes.onInterruption?.()
      if (item) item.cancel()
      else end('interrupted')
    }
    function end(state: 'completed' | 'cancelled' | 'interrupted', path = '') {
      clearInterval(watch)
      over = true
      resolve({ state, path })
    }

    const begin = (begun: DownloadItem) => {
      const path = over ? undefined : wishes.place(begun.getFilename())
      if (!path) {
        begun.cancel()
        end('cancelled')
        return
      }
      item = begun
      const total = item.getTotalBytes()
      item.setSavePath(path)
      item.on('updated', (_event, state) => {
        if (state === 'interrupted') giveUp()
        else if (begun.isPaused()) wishes.onPause?.()
        else wishes.onProgress?.(total ? begun.getReceivedBytes() / total : undefined)
      })
      item.once('done', (_event, state) => {
        const isShort = state === 'completed' && begun.getReceivedBytes() < total
        if (isShort) void rm(path, { force: true }).then(() => end('interrupted', path))
        else end(state, path)
      })
    }
    orders.push({ address: new URL(url).href, begin })
    page.downloadURL(url)
  })
}
