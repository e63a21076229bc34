import { EventEmitter } from 'node:events'
import { existsSync } from 'node:fs'
import { join, parse } from 'node:path'
import { app, PreventableEvent } from '../app'
import { guard } from '../missing'
import { protocol } from '../pages/protocol'
import type { WebContents } from '../windows/webContents'
import type { DownloadItem } from './downloadItem'
import { fetchFile } from './fetchFile'

type Question = Parameters<NonNullable<Parameters<Electron.Session['setPermissionCheckHandler']>[0]>>
type Answer = Pick<Electron.OnResponseStartedListenerDetails, 'url' | 'statusCode' | 'resourceType'>
type Sending = Pick<
  Electron.OnBeforeSendHeadersListenerDetails,
  'url' | 'method' | 'initiatorOrigin' | 'requestHeaders'
>
type Received = Pick<
  Electron.OnHeadersReceivedListenerDetails,
  'url' | 'method' | 'initiatorOrigin' | 'responseHeaders'
>
type OnSending = (sending: Sending, change: (headers: Electron.BeforeSendResponse) => void) => void
type OnReceived = (received: Received, change: (headers: Electron.HeadersReceivedResponse) => void) => void
type PermissionCheck = (page: WebContents | null, ...question: [Question[1], Question[2], Question[3]]) => boolean

class Session extends EventEmitter {
  #onAnswer: (answer: Answer) => void = () => {}
  #onSending: OnSending = (_sending, change) => change({})
  #onReceived: OnReceived = (_received, change) => change({})
  readonly webRequest = guard('webRequest', {
    onBeforeSendHeaders: (listener: OnSending) => void (this.#onSending = listener),
    onHeadersReceived: (listener: OnReceived) => void (this.#onReceived = listener),
    /** Hears of downloads only. */
    onResponseStarted: (listener: (answer: Answer) => void) => void (this.#onAnswer = listener),
  })
  readonly protocol = protocol
  /** Without a handler, pages may use whatever they ask for. */
  #permits: PermissionCheck = () => true

  /** What the main process changes about a request. */
  sending(details: Sending) {
    return new Promise<Electron.BeforeSendResponse>((resolve) => this.#onSending(details, resolve))
  }

  /** What it changes about the answer. */
  received(details: Received) {
    return new Promise<Electron.HeadersReceivedResponse>((resolve) => this.#onReceived(details, resolve))
  }

  setPermissionCheckHandler(handler: PermissionCheck | null) {
    this.#permits = handler ?? (() => true)
  }

  /** Not called: the browser asks nobody, and is told beforehand what the check above allows. */
  setPermissionRequestHandler(_handler: unknown) {}

  mayUse(permission: Question[1], requestingUrl: string) {
    return this.#permits(null, permission, new URL(requestingUrl).origin, { isMainFrame: true, requestingUrl })
  }

  /** The browser can't be told to: it was started so that it does so by itself, within a second. */
  flushStorageData() {}

  downloadURL(url: string) {
    this.download(url)
  }

  download(url: string, page?: object) {
    void fetchFile(url, (item, statusCode) => {
      this.#onAnswer({ url: item.getURL(), statusCode, resourceType: 'other' })
      return this.begin(item, page)
    })
  }

  /** Gives whether the download may go on. Where the system would ask for a place, the folder of downloads serves. */
  begin(item: DownloadItem, page?: object) {
    const event = new PreventableEvent()
    this.emit('will-download', event, item, page)
    item.savePath ||= freePath(app.getPath('downloads'), item.getFilename())
    return !event.defaultPrevented
  }
}
guard('Session', Session.prototype)

function freePath(folder: string, fileName: string) {
  const { name, ext } = parse(fileName)
  let path = join(folder, fileName)
  for (let number = 1; existsSync(path); number++) path = join(folder, `${name} (${number})${ext}`)
  return path
}

const partitions = new Map<string, Session>()

export const session = guard('session', {
  defaultSession: new Session(),
  fromPartition(name: string) {
    const found = partitions.get(name) ?? new Session()
    partitions.set(name, found)
    return found
  },
})
