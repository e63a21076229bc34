import type { BrowserWindow } from 'electron'

/** What happens to the downloads of every window, and the channel `download-file`. Runs before any window exists. */
export function registerFileDownloads() {}

/** The channels of the downloads that report to the main window. Runs once it is made. */
export function registerDownloads(_mainWindow: BrowserWindow) {}
