/*
 * Starts the workbench three times and measures in the main process how long the main window stays
 * hidden after its creation.
 */
import { expect, test } from 'vitest'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'

test('the main window shows its page', async () => {
  const times: number[] = []
  for (let run = 0; run < 3; run++) {
    const workbench = await openWorkbench()
    times.push(
      await workbench.application.evaluate(
        ({ app }) =>
          new Promise<number>((resolve) => {
            // Stays on for further windows, as the splash may be the first to come. The promise
            // resolves with a window that was created hidden.
            app.on('browser-window-created', (_event, window) => {
              const created = performance.now()
              // The splash is seen from the start.
              if (!window.isVisible()) window.once('show', () => resolve(performance.now() - created))
            })
          }),
      ),
    )
    expect(await (await workbench.mainWindow()).title()).toBe('岚序筑映')
    await workbench.close()
  }
  figure('From the creation of the main window to its page', median(times), 'ms', 1000)
})
