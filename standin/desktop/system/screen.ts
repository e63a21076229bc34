/*
 * Keeps the measurements of a single display and answers questions about displays from them. Until
 * `measured` is called, a display of 1920 by 1080 at scale 1 is assumed, with a work area that
 * fills it.
 */
import { EventEmitter } from 'node:events'
import { guard } from '../missing'

const whole = { x: 0, y: 0, width: 1920, height: 1080 }

class Screen extends EventEmitter {
  #bounds = whole
  #workArea = whole
  #scaleFactor = 1

  /** As the first page sees it. */
  measured({ bounds, workArea, scaleFactor }: Pick<Electron.Display, 'bounds' | 'workArea' | 'scaleFactor'>) {
    this.#bounds = bounds
    this.#workArea = workArea
    this.#scaleFactor = scaleFactor
  }

  /** Where a window of this size goes: to its own place, else into the middle. */
  placeFor({ x, y }: { x?: number; y?: number }, { width, height }: Electron.Size) {
    const { x: left, y: top, ...area } = this.#workArea
    // In an area that starts at 0 and is 1920 wide, a window 800 wide goes to 560. One wider than
    // the area would get a negative offset; the maximum with 0 puts it at the area's edge.
    const middle = (start: number, all: number, part: number) => start + Math.max(0, Math.round((all - part) / 2))
    // Each axis is decided alone, and `??` lets a given 0 count as a place.
    return { x: x ?? middle(left, area.width, width), y: y ?? middle(top, area.height, height) }
  }

  getPrimaryDisplay() {
    const size = ({ width, height }: Electron.Rectangle) => ({ width, height })
    return guard('Display', {
      id: 1,
      bounds: this.#bounds,
      size: size(this.#bounds),
      workArea: this.#workArea,
      workAreaSize: size(this.#workArea),
      scaleFactor: this.#scaleFactor,
      displayFrequency: 60,
      rotation: 0,
    })
  }

  getAllDisplays() {
    return [this.getPrimaryDisplay()]
  }
}
guard('screen', Screen.prototype)

export const screen = new Screen()
