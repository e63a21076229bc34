import { expect, test, vi } from 'vitest'
import type { Frame, Viewer } from './host'
import { TabsHost } from './tabsHost'

test('the first tab can be closed and opened again, a further one is gone', async () => {
  vi.useFakeTimers()
  const host = new TabsHost()
  const open = async (address: string) => {
    const viewer = { isConnected: () => false, gone: vi.fn<() => void>() } as Partial<Viewer> as Viewer
    const tab = await host.open(address, { onTaskbar: true } as Frame, viewer)
    tab.left()
    return viewer
  }
  const [main, child] = [await open('/main'), await open('/child')]
  vi.runAllTimers()
  expect(child.gone).toHaveBeenCalledOnce()
  expect(main.gone).not.toHaveBeenCalled()
  expect(host.entrance).toBe('/main')
})
