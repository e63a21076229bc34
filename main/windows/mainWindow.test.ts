/*
 * Checks the main window's size, its tray icon and its recovery from a crashed page. Each test
 * opens a window through openMainWindow and then acts on it from outside, by a click or an emitted
 * event.
 */
import { type Menu, screen, Tray } from 'electron'
import { expect, onTestFinished, test, vi } from 'vitest'
import { addTray, openMainWindow } from './mainWindow'

vi.mock('../channels')

// The smaller of work area and preferred size wins on each axis: 1280 is below 1700 and stays,
// while 2560 is cut to 1700.
test.each([
  ['a magnified laptop', { width: 1280, height: 690 }, [1280, 690]],
  ['a large screen', { width: 2560, height: 1400 }, [1700, 960]],
])('the workbench fits into %s', (_, workAreaSize, size) => {
  vi.spyOn(screen, 'getPrimaryDisplay').mockReturnValue({ workAreaSize } as Electron.Display)
  expect(openMainWindow('app://workbench/index.html').getContentSize()).toEqual(size)
})

test.each(['darwin', 'linux', 'win32'] as const)(
  "a click on the tray's icon hides the workbench and opens no menu on %s",
  (platform) => {
    vi.spyOn(process, 'platform', 'get').mockReturnValue(platform)
    onTestFinished(() => void vi.restoreAllMocks())
    // addTray returns nothing, so the tray is taken from the `this` of its call to setToolTip.
    const tips = vi.spyOn(Tray.prototype, 'setToolTip')
    const window = openMainWindow('app://workbench/index.html')
    window.show()
    addTray(window)
    const tray = tips.mock.contexts[0] as { press: (button: 'left' | 'right') => Menu | undefined }
    expect(tray.press('left')).toBeUndefined()
    expect(window.isVisible()).toBe(false)
    expect(tray.press('right')?.items.map(({ label }) => label)).toEqual(['退出'])
  },
)

test('a page that has crashed is loaded anew, but not again and again', async () => {
  vi.useFakeTimers()
  const page = openMainWindow('app://workbench/index.html').webContents
  const reload = vi.spyOn(page, 'reload')
  const crash = async (after: number) => {
    await vi.advanceTimersByTimeAsync(after)
    page.emit('render-process-gone')
    // The reload waits in a setImmediate, which runs only when the fake clock moves on.
    await vi.advanceTimersByTimeAsync(1)
    return reload.mock.calls.length
  }
  // Crashes about two seconds apart fall within the minute that revive allows for, so the count
  // stays at 1. An hour later it reloads again.
  expect([await crash(0), await crash(2000), await crash(2000), await crash(3_600_000)]).toEqual([1, 1, 1, 2])
  vi.useRealTimers()
})
