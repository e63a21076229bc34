import { existsSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join, parse } from 'node:path'
import { app, type DownloadItem, session, type WebContents } from 'electron'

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
    else item.setSavePath(freePath(app.getPath('downloads'), item.getFilename()))
  })

interface Wishes {
  /** Where to save, given the name that the download itself carries. */
  place: (ownName: string) => string
  onProgress?: (share: number | undefined) => void
  onPause?: () => void
  onInterruption?: () => void
}

/** Lets a page's window fetch a file, in one piece. Ends as soon as the download has ended, well or not. */
export function downloadInWindow(page: WebContents, url: string, wishes: Wishes) {
  return new Promise<{ state: 'completed' | 'cancelled' | 'interrupted'; path: string }>((resolve) => {
    const begin = (item: DownloadItem) => {
      const path = wishes.place(item.getFilename())
      const total = item.getTotalBytes()
      item.setSavePath(path)
      item.on('updated', (_event, state) => {
        if (state === 'interrupted') {
          wishes.onInterruption?.()
          // Nobody continues it, and it would never end by itself.
          item.cancel()
        } else if (item.isPaused()) wishes.onPause?.()
        else wishes.onProgress?.(total ? item.getReceivedBytes() / total : undefined)
      })
      item.once('done', (_event, state) => {
        const isShort = state === 'completed' && item.getReceivedBytes() < total
        if (isShort) void rm(path, { force: true }).then(() => resolve({ state: 'interrupted', path }))
        else resolve({ state, path })
      })
    }
    orders.push({ address: new URL(url).href, begin })
    page.downloadURL(url)
  })
}

function freePath(folder: string, fileName: string) {
  const { name, ext } = parse(fileName)
  let path = join(folder, fileName)
  for (let count = 1; existsSync(path); count++) path = join(folder, `${name} (${count})${ext}`)
  return path
}
