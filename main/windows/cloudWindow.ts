import type { BrowserWindow } from 'electron'
import { answer, hear, tell } from '../channels'

/** The child window that streams a cloud PC, or cloud browsing: the one marked last. */
let cloud: BrowserWindow | undefined
/** Asked to close, which it does once its page agrees. */
let leaving: BrowserWindow | undefined

export const markCloudWindow = (window: BrowserWindow) => void (cloud = window)

export function registerCloudWindow() {
  answer('check-yun-win', () => isOpen(cloud))
  answer('close-yun-win', () => {
    if (!isOpen(cloud)) return
    leaving = cloud
    tell(cloud.webContents, 'close-yun-win')
  })
  hear('close-yun-win-res', () => {
    if (isOpen(leaving)) leaving.close()
    leaving = undefined
  })
}

const isOpen = (window?: BrowserWindow): window is BrowserWindow => window !== undefined && !window.isDestroyed()
