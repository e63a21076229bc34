/*
 * Connects the download channels with the code that does the work. One part is set up before there
 * are windows, the other needs the main window and also makes the one DownloadManager that its
 * handlers share. Folders named by a page are checked here before the manager sees them, and the
 * manager's reports go out through the callback it is given.
 */
import { app, type BrowserWindow, dialog } from 'electron'
import { answer, tell, tellAll } from '../channels'
import { DownloadManager } from './downloadManager'
import { answerDownloadFile, answerStartDownload, hearFileDownloads } from './fileDownloads'
import { listFolder } from './folderListing'
import { isKnownFolder, isOpenFolder } from './places'
import { findExactSize } from './ranges'
import { updateScenePacks } from './scenePacks'
import { routeDownloads } from './windowDownloads'

/** What happens to the downloads of every window, and the channel `download-file`. Runs before any window exists. */
export function registerFileDownloads() {
  void app.whenReady().then(routeDownloads)
  answerDownloadFile()
}

/** The channels of the downloads that report to the main window. Runs once it is made. */
export function registerDownloads(mainWindow: BrowserWindow) {
  answerStartDownload()
  hearFileDownloads(mainWindow)
  answer('hJ-download', (request, page) => {
    // A folder that nobody installed the client into is none.
    const path = isKnownFolder(request.path) ? request.path : ''
    // The steps go to the page that asked, which need not be the main one.
    return updateScenePacks({ ...request, path }, (step) => tell(page, 'hJ-download-progress', step))
  })
  answer('exact-size', ({ url }) => findExactSize(url))
  answer('open-select-file-dialog', () => pickFolder(mainWindow))
  answerManager(mainWindow)
}

function answerManager({ webContents: mainPage }: BrowserWindow) {
  const manager = new DownloadManager((channel, payload) => {
    // Files are offered in other windows, too.
    if (channel === 'update-attachment') tellAll(channel, payload)
    else tell(mainPage, channel, payload)
  })
  answer('downloadAction', (request) => {
    // A folder that is unknown, or kept for a single file, is refused with a reply instead of an
    // error.
    const reply = isOpenFolder(request.targetPath)
      ? manager.addDownload(request)
      : { code: 400, message: '请先设置绘境路径和安装绘境' }
    tell(mainPage, 'add-attachment')
    manager.updateDownload()
    return reply
  })
  // Records with such a folder are dropped silently, the others go on.
  answer('download-record', (records) => manager.addCache(records.filter(({ targetPath }) => isOpenFolder(targetPath))))

  // Builds a handler that passes a row's finalName to the manager and then has it update. The page
  // gets no result back.
  const on = (wish: (name: string) => void) => (row: { finalName: string }) => {
    wish(row.finalName)
    manager.updateDownload()
  }
  const resume = on((name) => manager.resumeDownload(name))
  const pause = on((name) => manager.pauseDownload(name))
  const remove = on((name) => manager.removeDownload(name))
  answer('resume-download', resume)
  answer('starts-download', resume)
  answer('update-download', resume)
  answer('pause-download', pause)
  answer('delete-download', remove)
}

async function pickFolder(window: BrowserWindow) {
  try {
    const { canceled, filePaths } = await dialog.showOpenDialog(window, { properties: ['openDirectory'] })
    const [folder] = filePaths
    if (canceled || !folder) return { code: 400, message: '取消选择' }
    // Awaited inside the try, so that a folder that can't be read is logged and answered with
    // undefined, unlike a cancelled choice with its code 400.
    return { code: 200, message: '选择成功', data: await listFolder(folder) }
  } catch (error) {
    console.error(error)
    return undefined
  }
}
