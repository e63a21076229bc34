/*
 * Answers questions about the primary display, which is looked up anew for each request.
 */
import { screen } from 'electron'
import { answer } from '../channels'

export function registerScreens() {
  answer('get-screen-size', () => screen.getPrimaryDisplay().workAreaSize)
  answer('get-screen-refresh-rate', () => screen.getPrimaryDisplay().displayFrequency)
  answer('get-screen-resolution', () => {
    const { workAreaSize, size, scaleFactor } = screen.getPrimaryDisplay()
    // Electron gives sizes in scaled pixels: 1707 at a factor of 1.5 makes 2560.5, cut to 2560.
    const physical = (pixels: number) => Math.floor(pixels * scaleFactor)
    return {
      ...workAreaSize,
      logical: size,
      scaleFactor,
      physical: { width: physical(size.width), height: physical(size.height) },
    }
  })
}
