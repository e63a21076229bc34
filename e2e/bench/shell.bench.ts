/*
 * Starts the workbench three times and takes the median time from the creation of the main window
 * to the first text on its page.
 */
import { expect, test } from 'vitest'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'

declare global {
  var mainWindowCreated: number
}

async function timeUntilDrawn() {
  const workbench = await openWorkbench()
  // The window after the splash is the main one.
  await workbench.window('/loader.html')
  // Listens after the splash exists, so the next window created is the one noted.
  await workbench.application.evaluate(({ app }) => {
    app.once('browser-window-created', () => void (globalThis.mainWindowCreated = Date.now()))
  })
  const page = await workbench.mainWindow()
  await page.waitForFunction(() => document.body?.innerText)
  // Read in the main process again, so both times come from one clock.
  const time = await workbench.application.evaluate(() => Date.now() - globalThis.mainWindowCreated)
  await workbench.close()
  return time
}

test('main page', async () => {
  const times: number[] = []
  for (let run = 0; run < 3; run++) times.push(await timeUntilDrawn())
  // Whatever was missed makes no number.
  expect(Math.min(...times)).toBeGreaterThan(0)
  figure('main page drawn after its window was made, median', median(times), 'ms', 1000)
})
