/*
 * Checks with fake timers which tabs `TabsHost` forgets once their pages have disconnected.
 */
import { expect, test, vi } from 'vitest'
import type { Frame, Viewer } from './host'
import { TabsHost } from './tabsHost'

test('the first tab can be closed and opened again, a further one is gone', async () => {
  vi.useFakeTimers()
  const host = new TabsHost()
  const gone: string[] = []
  for (const address of ['/main', '/child']) {
    const viewer: Partial<Viewer> = { isConnected: () => false, gone: () => void gone.push(address) }
    const tab = await host.open(address, { onTaskbar: true } as Frame, viewer as Viewer)
    tab.left()
  }
  // Runs the five-second waits of both `left` calls: `/main` is the entrance and stays, `/child`
  // ends.
  vi.runAllTimers()
  expect(gone).toEqual(['/child'])
  expect(host.entrance).toBe('/main')
})
