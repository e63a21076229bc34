/*
 * Visits the screens with one role after another in the same window and measures what one more
 * round leaves behind. For each role two rounds come first, then a snapshot, a third round and
 * another snapshot, and the largest difference of each kind is kept across roles. The main process
 * is read after the first role's second round and again at the end.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { followCalls, goRound, roles } from '../support/round'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure } from './figures'

const MiB = 2 ** 20
/** What the page holds on to once it was tidied up. */
async function heldBy(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  await devtools.send('HeapProfiler.collectGarbage')
  // The second pass can free what only became unreachable through the first.
  await devtools.send('HeapProfiler.collectGarbage')
  const { metrics } = await devtools.send('Performance.getMetrics')
  await devtools.detach()
  const valueOf = (wanted: string) => metrics.find(({ name }) => name === wanted)!.value
  return { memory: valueOf('JSHeapUsedSize'), nodes: valueOf('Nodes'), listeners: valueOf('JSEventListeners') }
}

test('going round all screens', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  const mainMemory = () =>
    workbench.application.evaluate(() => {
      // The flag takes effect in contexts made afterwards, so gc is reached through a new one.
      process.getBuiltinModule('v8').setFlagsFromString('--expose-gc')
      process.getBuiltinModule('vm').runInNewContext('gc()')
      return process.memoryUsage().heapUsed
    })
  const quiet = followCalls(page)
  const left = { memory: 0, nodes: 0, listeners: 0 }
  let before: number | undefined
  for (const [account, role] of roles) {
    await signIn(page, account, role)
    // These two fill the pages that are kept.
    await goRound(page, quiet)
    expect(await goRound(page, quiet)).toBeGreaterThan(5)
    const second = await heldBy(page)
    // Read for the first role and then kept, so whatever the later roles add counts as growth.
    before ??= await mainMemory()
    await goRound(page, quiet)
    const third = await heldBy(page)
    // The maximum starts at 0: differences of 150 nodes, then -40, leave 150.
    for (const kind of ['memory', 'nodes', 'listeners'] as const)
      left[kind] = Math.max(left[kind], third[kind] - second[kind])
  }
  const grown = (await mainMemory()) - before!
  await workbench.close()

  // Compiled code, and the pictures that were seen last. Pages that stay behind would be ten times that.
  figure('memory left behind by one more round through all screens', left.memory / MiB, 'MB', 3)
  figure('elements left behind by it', left.nodes, 'elements', 2000)
  figure('listeners left behind by it', left.listeners, 'listeners', 200)
  figure('growth of the main process in seven rounds', grown / MiB, 'MB', 3)
  // A busy machine is no fault.
}, 600_000)
