/*
 * Opens, brings back and closes the child windows, which are kept in a map by requested address. A
 * request for an address that is open reuses its window; otherwise a window of one of three kinds
 * is made and entered. Closing removes the entry, so the next request makes a new window. The main
 * page is told about loads and returns.
 */
import type { BrowserWindow, WebContents } from 'electron'
import type { CheckedRequest } from '#contract/channels'
import { answer, hear, tell } from '../channels'
import { markCloudWindow } from './cloudWindow'
import { isWebAddress } from './navigation'
import { screenPage, streamingPage } from './pages'
import { pageWindow, showOnceReady } from './pageWindow'

type Request = CheckedRequest<'open-new-win'>

/** The windows that screens open beside the main window: one for each requested address. */
const windows = new Map<string, BrowserWindow>()
/**
 * Set when a window is made, not when one is brought back. After it closes, `setFullScreen` does
 * nothing until another is opened.
 */
let latest: BrowserWindow | undefined

export function registerChildWindows({ webContents: mainPage }: BrowserWindow) {
  answer('open-new-win', (request) => {
    const open = windows.get(request.url)
    if (open) bringBack(open, request, mainPage)
    const window = open ?? openChildWindow(request, mainPage)
    if (request.yun) markCloudWindow(window)
  })
  hear('setFullScreen', (full) => latest?.setFullScreen(full))
  hear('close-all-child-window', () => windows.forEach((window) => window.close()))
  hear('close-new-win', (url) => windows.get(url)?.close())
}

function bringBack(window: BrowserWindow, { params }: Request, mainPage: WebContents) {
  if (window.isMinimized()) window.restore()
  window.focus()
  if (params) tell(window.webContents, 'new-window-message', params)
  tell(mainPage, 'new-window-loaded')
}

function openChildWindow({ url, type, params, sendData, yun, ...options }: Request, mainPage: WebContents) {
  const site = type === 'external'
  // Thrown before a window is made, so a refused address leaves no entry behind.
  if (site && !isWebAddress(url)) throw new Error(`Not the address of a site: ${url}`)
  const wishes = {
    ...options,
    // macOS takes `fullscreen: false` for a ban.
    fullscreenable: true,
  }
  const window = site
    ? pageWindow('site', url, wishes)
    : yun
      ? pageWindow('stream', streamingPage(url), wishes)
      : pageWindow('application', screenPage(url), wishes)
  const page = window.webContents
  // Entered under the address as requested, not the one loaded, since `close-new-win` looks it up
  // by that.
  windows.set(url, window)
  latest = window

  void showOnceReady(window)
  page.once('did-finish-load', () => {
    // Once more, past the cache. Only then is there a page that stays, and can take its start data.
    page.once('did-finish-load', () => tell(page, 'send-data', sendData))
    page.reloadIgnoringCache()
  })
  // Runs for the first load and for the reload, so one opening tells the main page at least twice.
  page.on('did-finish-load', () => {
    if (params) tell(page, 'new-window-message', params)
    tell(mainPage, 'new-window-loaded', { id: window.id })
  })
  window.on('closed', () => {
    windows.delete(url)
    // With A opened before B, closing A must leave B as the latest.
    if (latest === window) latest = undefined
  })
  return window
}
