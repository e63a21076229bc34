/*
 * Puts the system channels in place by calling each part's registration once; the handlers live in
 * the parts, and nothing is kept here.
 */
import { registerBoxes } from './boxes'
import { registerFiles } from './files'
import { registerGraphics } from './graphics'
import { registerNircmd } from './nircmd'
import { registerPasswords } from './passwords'
import { registerScreens } from './screens'

/** What pages may ask of the system. */
export function registerSystem() {
  registerBoxes()
  registerFiles()
  registerGraphics()
  registerNircmd()
  registerPasswords()
  registerScreens()
}
