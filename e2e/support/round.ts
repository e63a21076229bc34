import type { Page } from 'playwright-core'

/** Accounts whose roles reach different screens. */
export const roles = [
  ['13800000001', '设计师'],
  ['13800000001', '小店管理员'],
  ['13800000004', '品牌商管理员'],
] as const

/** Gives what waits until the page has had no call under way for a moment. */
export function followCalls(page: Page) {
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
export async function goRound(
  page: Page,
  quiet: () => Promise<void>,
  look?: (screen: string) => Promise<unknown>,
  { further = true } = {},
) {
  const entries = page.locator('.left-menu .entry')
  const count = await entries.count()
  let opened = 0
  for (let place = 0; place < count; place++) {
    const entry = entries.nth(place)
    const name = await entry.evaluate((entry: HTMLElement) => (entry.click(), entry.innerText.trim()))
    await entry.and(page.locator('[aria-current]')).waitFor()
    await quiet()
    await look?.(name)
    if (!further || !(await page.locator('main.content').evaluate(openMore))) continue
    opened++
    await quiet()
    await look?.(`${name}, further`)
    await page.keyboard.press('Escape')
  }
  await entries.first().evaluate((entry: HTMLElement) => entry.click())
  await quiet()
  return opened
}
