import { existsSync } from 'node:fs'
import { basename, dirname, extname, join } from 'node:path'
import { app, BrowserWindow, dialog, type WebContents } from 'electron'
import type { CheckedRequest, MainMessagePayload } from '#contract/channels'
import { downloadChannels, saveCancelled } from '#contract/downloads'
import { answer, hear, tell } from '../channels'
import { installerAddress } from '../installer'
import { endpoints } from '../settings'
import { freePath, replaceablePath } from './arrivingFile'
import { isOnlyOne, refusedPlace, savingPath } from './places'
import { downloadInWindow } from './windowDownloads'

/** Windows adds the ending of the first kind to a name that was typed without one. */
function kindsFor(filename: string, url: string) {
  const ending = (extname(filename) || extname(url.replace(/[?#].*/, ''))).slice(1)
  const own = ending ? [{ name: `${ending.toUpperCase()} 文件`, extensions: [ending] }] : []
  return [...own, { name: '所有文件', extensions: ['*'] }]
}

/** The user has agreed to lose what lies there now, and nothing that arrives there before this download begins. */
function chosenPlace(path: string) {
  const placeFor = existsSync(path) ? replaceablePath : freePath
  return () => placeFor(path)
}

/** A share above 1 makes the bar move without telling how far it is, -1 takes it away. */
function showOnTaskbar(window: BrowserWindow | null, share = 2) {
  if (!window?.isDestroyed()) window?.setProgressBar(share)
}
const percent = (share = 0) => ({ percent: share.toFixed(2) })

/** Channels named after an address stand in no list: only the page that asked knows them. */
function report(page: WebContents, channel: string, payload: unknown) {
  if (!page.isDestroyed()) page.send(channel, payload)
}

/** Saves a file where the user chooses, and answers when it is done. */
export const answerDownloadFile = () =>
  answer('download-file', async (request, page) => {
    try {
      return await saveWhereChosen(request, page)
    } catch (error) {
      console.error('下载错误:', error)
      return { success: false, message: (error as Error).message || '下载失败' }
    }
  })

async function saveWhereChosen({ url, filename }: CheckedRequest<'download-file'>, page: WebContents) {
  const window = BrowserWindow.getFocusedWindow() ?? BrowserWindow.fromWebContents(page)
  const options = { defaultPath: filename, filters: kindsFor(filename, url) }
  const { canceled, filePath } = await (window
    ? dialog.showSaveDialog(window, options)
    : dialog.showSaveDialog(options))
  const refusal = canceled || !filePath ? saveCancelled : refusedPlace(filePath)
  if (refusal) return { success: false, message: refusal }
  app.setBadgeCount(app.getBadgeCount() + 1)
  const { state } = await downloadInWindow(page, url, {
    place: chosenPlace(filePath),
    onProgress: (share) => showOnTaskbar(window, share),
  })
  app.setBadgeCount(app.getBadgeCount() - 1)
  showOnTaskbar(window, -1)
  if (state !== 'completed') throw new Error('下载失败')
  return { success: true, message: '下载完成' }
}

/** Fetches an installer of the application into the system's folder of downloads. */
export const answerStartDownload = () =>
  answer('start-download', ({ downloadUrL }, page) => {
    const { production, version } = endpoints
    const url = downloadUrL || installerAddress(production.download_exe, version, process)
    void downloadInWindow(page, url, {
      place: (ownName) => freePath(join(app.getPath('downloads'), ownName)),
      onProgress: (share = 0) => tell(page, 'download-progress', String(Math.round(share * 100))),
      onInterruption: () => tell(page, 'download-paused', true),
    }).then(({ state, path }) => {
      if (state === 'completed') tell(page, 'download-done', { filePath: path })
      if (state !== 'interrupted') return
      tell(page, 'download-error', true)
      dialog.showErrorBox('下载出错', '由于网络或其他未知原因导致下载出错.')
    })
  })

/** Downloads that report on channels named after their address. */
export function hearFileDownloads(mainWindow: BrowserWindow) {
  hear('download_exe', async (request, page) => {
    const { url, directory = '', filename = '' } = request
    const ownPlace = () => savingPath(directory, filename, url)
    const known = ownPlace()
    if (known && followers.get(known)?.add(page)) return
    const { path, refusal } = known ? { path: known } : await choosePlace(request, mainWindow)
    if (!path) {
      report(page, downloadChannels(url).error, refusal)
      return
    }
    if (!known) tell(page, 'download-path-selected', dirname(path))
    await fetchReported(url, path, known ? ownPlace : chosenPlace(path), page, mainWindow)
  })

  hear('download', async ({ url, directory, filename }, page) => {
    const folder = directory || app.getPath('downloads')
    const { progress, done } = downloadChannels(url)
    const { state } = await downloadInWindow(mainWindow.webContents, url, {
      place: (ownName) => savingPath(folder, filename || ownName, url),
      onProgress: (share) => report(page, progress, percent(share)),
    })
    console.log(`${url}: ${state}`)
    if (state === 'completed') report(page, done, state)
  })
}

/** Who hears of the files that have a place for them alone: such a file is fetched once, whoever else asks for it. */
const followers = new Map<string, Set<WebContents>>()

async function fetchReported(
  url: string,
  path: string,
  place: () => string | undefined,
  page: WebContents,
  window: BrowserWindow,
) {
  const { progress, done, error, paused } = downloadChannels(url)
  const pages = new Set([page])
  if (isOnlyOne(path)) followers.set(path, pages)
  const tellPages = (channel: string, payload: unknown) => pages.forEach((page) => report(page, channel, payload))
  const { state } = await downloadInWindow(window.webContents, url, {
    place,
    onProgress(share) {
      showOnTaskbar(window, share)
      tellPages(progress, percent(share))
    },
    onPause: () => tellPages(paused, { filename: basename(path) }),
    onInterruption: () => tellPages(error, 'error'),
  }).finally(() => followers.delete(path))
  showOnTaskbar(window, -1)
  if (state === 'completed') tellPages(done, 'completed')
  else tellPages(error, 'error')
}

async function choosePlace(
  { url, directory = '', filename = '' }: MainMessagePayload<'download_exe'>,
  window: BrowserWindow,
) {
  const defaultPath = directory ? join(directory, filename) : filename
  const options = { defaultPath, filters: kindsFor(filename, url), title: '保存文件', buttonLabel: '保存' }
  try {
    const { canceled, filePath } = await dialog.showSaveDialog(window, options)
    const refusal = canceled || !filePath ? saveCancelled : refusedPlace(filePath)
    return refusal ? { refusal } : { path: filePath }
  } catch (failure) {
    console.error('保存对话框错误:', failure)
    return { refusal: '打开保存对话框失败' }
  }
}
