/*
 * Turns the browser's download events into `DownloadItem`s of the default session, matched by
 * `guid` until a download leaves `inProgress`. The listeners stand before
 * `Browser.setDownloadBehavior` switches the events on, so none is missed.
 */
import { join } from 'node:path'
import { DownloadItem } from '../downloads/downloadItem'
import { session } from '../downloads/session'
import type { Session } from './chromium'

/** Files that pages save by themselves, such as pictures they have made: the browser puts them into `folder`. */
export async function followOwnDownloads(browser: Session, folder: string) {
  const items = new Map<string, DownloadItem>()

  browser.on('Browser.downloadWillBegin', ({ guid, url, suggestedFilename: fileName }) => {
    const cancel = () => void browser.send('Browser.cancelDownload', { guid })
    const item = new DownloadItem({ url, fileName, totalBytes: 0 }, { cancel })
    items.set(guid, item)
    // The browser may still report `canceled` after this; `end` ignores it, as the item is already
    // cancelled.
    if (!session.defaultSession.begin(item)) item.cancel()
  })

  browser.on('Browser.downloadProgress', ({ guid, receivedBytes, totalBytes, state }) => {
    const item = items.get(guid)
    if (state !== 'inProgress') items.delete(guid)
    // `allowAndName` names the file by its `guid`; `complete` moves it to the item's save path.
    if (state === 'completed') void item?.complete(join(folder, guid))
    else if (state === 'canceled') item?.end('interrupted')
    else item?.receive(receivedBytes, totalBytes)
  })

  await browser.send('Browser.setDownloadBehavior', {
    behavior: 'allowAndName',
    downloadPath: folder,
    eventsEnabled: true,
  })
}
