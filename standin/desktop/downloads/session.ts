import { EventEmitter } from 'node:events'
import { existsSync } from 'node:fs'
import { join, parse } from 'node:path'
import { app, PreventableEvent } from '../app'
import { guard } from '../missing'
import { protocol } from '../pages/protocol'
import type { DownloadItem } from './downloadItem'
import { fetchFile } from './fetchFile'

class Session extends EventEmitter {
  /** The listener is not called: the browser receives by itself, and local services let every page read. */
  readonly webRequest = guard('webRequest', { onHeadersReceived(_listener: unknown) {} })
  readonly protocol = protocol

  downloadURL(url: string) {
    this.download(url)
  }

  download(url: string, page?: object) {
    void fetchFile(url, (item) => this.begin(item, page))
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
