import { randomUUID } from 'node:crypto'
import { existsSync } from 'node:fs'
import { basename, join } from 'node:path'
import { app, type DownloadItem, session, type WebContents } from 'electron'
import { showBox } from '../system/boxes'
import { ArrivingFile, freePath } from './arrivingFile'
import { longestSilence } from './patience'
import { isOnlyOne } from './places'

/**
 * A window's download begins as an event of the session: these wait for theirs. Each has a mark of its own behind the "#"
 * of its address. No server hears of it, and it comes back however the browser writes the rest.
 */
const orders = new Map<string, (item: DownloadItem) => void>()
const withoutMark = (address: string) => address.replace(/#.*/, '')

/**
 * Addresses whose latest answer was a part. No download asks for one, and the browser takes it for the whole where it
 * names its place. Films and scripts do ask.
 */
const parts = new Set<string>()

export function routeDownloads() {
  session.defaultSession.webRequest.onResponseStarted(({ url: address, statusCode, resourceType }) => {
    const url = withoutMark(address)
    if (statusCode !== 206) parts.delete(url)
    else if (resourceType !== 'media' && resourceType !== 'xhr') parts.add(url)
  })
  session.defaultSession.on('will-download', (_event, item) => {
    const { hash } = new URL(item.getURLChain()[0] ?? item.getURL())
    const begin = orders.get(hash)
    orders.delete(hash)
    if (begin) begin(item)
    else void receive(item, freePath(join(app.getPath('downloads'), item.getFilename())))
  })
}

interface End {
  state: 'completed' | 'cancelled' | 'interrupted'
  /** Where the file lies. */
  path: string
}

/** Saves a download apart from its place until it is whole. */
function receive(item: DownloadItem, path: string) {
  const file = new ArrivingFile(path)
  const mayReplace = existsSync(path)
  const total = item.getTotalBytes()
  const isPart = parts.delete(withoutMark(item.getURL()))
  item.setSavePath(file.part)
  item.on('updated', (_event, state) => {
    // Nobody continues it, and it would never end by itself.
    if (state === 'interrupted') item.cancel()
  })

  async function settle(state: End['state']): Promise<End> {
    if (state !== 'completed') {
      await file.drop()
      return { state, path }
    }
    if (isOnlyOne(path)) return { state, path: await file.land() }
    // What has taken the name meanwhile stays.
    const place = mayReplace ? await file.replace() : await file.land(existsSync(path) ? freePath(path) : path)
    if (place !== path) tellOtherName(path, place)
    return { state, path: place }
  }

  return new Promise<End>((resolve) =>
    item.once('done', (_event, state) => {
      const isShort = state === 'completed' && (isPart || item.getReceivedBytes() < total)
      void settle(isShort ? 'interrupted' : state)
        .catch(async (error: unknown): Promise<End> => {
          console.error(error)
          await file.drop().catch(console.error)
          return { state: 'interrupted', path }
        })
        .then(resolve)
    }),
  )
}

/** Screens tell only that a file was saved. */
const tellOtherName = (path: string, place: string) =>
  void showBox({ message: `“${basename(path)}”已被占用，文件已保存为“${basename(place)}”` })

interface Wishes {
  /** Where to save, given the name that the download itself carries; nowhere ends it. */
  place: (ownName: string) => string | undefined
  onProgress?: (share: number | undefined) => void
  onPause?: () => void
  onInterruption?: () => void
}

/** Lets a page's window fetch a file, in one piece. Ends as soon as the download has ended, well or not. */
export function downloadInWindow(page: WebContents, url: string, wishes: Wishes) {
  return new Promise<End>((resolve) => {
    let item: DownloadItem | undefined
    let received = -1
    let over = false
    const watch = setInterval(() => {
      const now = item?.getReceivedBytes() ?? 0
      if (now === received && !item?.isPaused()) giveUp()
      received = now
    }, longestSilence)

    function giveUp() {
      wishes.onInterruption?.()
      if (item) item.cancel()
      else end({ state: 'interrupted', path: '' })
    }
    function end(how: End) {
      clearInterval(watch)
      over = true
      resolve(how)
    }

    const begin = (begun: DownloadItem) => {
      const path = over ? undefined : wishes.place(begun.getFilename())
      if (!path) {
        begun.cancel()
        end({ state: 'cancelled', path: '' })
        return
      }
      item = begun
      const total = begun.getTotalBytes()
      begun.on('updated', (_event, state) => {
        if (state === 'interrupted') wishes.onInterruption?.()
        else if (begun.isPaused()) wishes.onPause?.()
        else wishes.onProgress?.(total ? begun.getReceivedBytes() / total : undefined)
      })
      void receive(begun, path).then(end)
    }
    const address = new URL(url)
    address.hash = randomUUID()
    orders.set(address.hash, begin)
    page.downloadURL(address.href)
  })
}
