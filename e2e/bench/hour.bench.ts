import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure } from './figures'

const MiB = 2 ** 20
const roles = [
  ['13800000001', '设计师'],
  ['13800000001', '小店管理员'],
  ['13800000004', '品牌商管理员'],
] as const

/** Gives what waits until the page has had no call under way for a moment. */
function followCalls(page: Page) {
  const running = new Set<object>()
  let changed = 0
  page.on('request', (call) => {
    if (!call.url().startsWith('http')) return
    running.add(call)
    changed = performance.now()
  })
  for (const event of ['requestfinished', 'requestfailed'] as const)
    page.on(event as 'requestfinished', (call) => running.delete(call) && (changed = performance.now()))
  return async () => {
    const begun = performance.now()
    const isQuiet = () => !running.size && performance.now() - Math.max(changed, begun) > 100
    while (!isQuiet() && performance.now() - begun < 5000) await new Promise((done) => setTimeout(done, 20))
  }
}

/** Opens a dialog, a drawer or a page of details, if the screen has one. */
function openMore(screen: Element) {
  const buttons = [...screen.querySelectorAll<HTMLElement>('button, [role=button]')].filter(
    (button) => button.checkVisibility() && !button.closest('[role=tablist]'),
  )
  const isNamed = (button: HTMLElement) =>
    /^(查看(?!填写|品牌)|详情|编辑|新建|添加|教程)/.test((button.ariaLabel ?? button.innerText).trim())
  const more = buttons.find(isNamed) ?? buttons.find((button) => button.closest('article'))
  more?.click()
  return Boolean(more)
}

/** Opens all screens of the menu one after the other, and gives in how many of them there was more to open. */
async function goRound(page: Page, quiet: () => Promise<void>) {
  const entries = page.locator('.left-menu .entry')
  const count = await entries.count()
  let opened = 0
  for (let place = 0; place < count; place++) {
    await entries.nth(place).evaluate((entry: HTMLElement) => entry.click())
    await quiet()
    if (!(await page.locator('main.content').evaluate(openMore))) continue
    opened++
    await quiet()
    await page.keyboard.press('Escape')
  }
  await entries.first().evaluate((entry: HTMLElement) => entry.click())
  await quiet()
  return opened
}

/** What the page holds on to once it was tidied up. */
async function heldBy(page: Page) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Performance.enable')
  await devtools.send('HeapProfiler.collectGarbage')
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
    before ??= await mainMemory()
    await goRound(page, quiet)
    const third = await heldBy(page)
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
