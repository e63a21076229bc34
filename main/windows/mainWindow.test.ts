import { screen } from 'electron'
import { expect, test, vi } from 'vitest'
import { openMainWindow } from './mainWindow'

vi.mock('../channels')

test.each([
  ['a magnified laptop', { width: 1280, height: 690 }, [1280, 690]],
  ['a large screen', { width: 2560, height: 1400 }, [1700, 960]],
])('the workbench fits into %s', (_, workAreaSize, size) => {
  vi.spyOn(screen, 'getPrimaryDisplay').mockReturnValue({ workAreaSize } as Electron.Display)
  expect(openMainWindow('app://workbench/index.html').getContentSize()).toEqual(size)
})
