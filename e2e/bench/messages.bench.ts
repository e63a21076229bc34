/*
 * Measures a long conversation: opening it, sending into it and scrolling up to its oldest
 * message. A wrapped WebSocket notes on the window when a fitting answer came, and untilShown
 * takes the time from that note to the text on the page. Each round leaves for another
 * conversation, comes back, waits for the text sent last and sends a new one.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'

const rounds = 7

/** Notes when the messaging provider has answered last. */
function noteAnswers() {
  const Real = WebSocket
  window.WebSocket = class extends Real {
    constructor(address: string | URL) {
      super(address)
      // Added in the constructor and so ahead of the page's own listeners, which makes the time
      // noted before they start their work.
      this.addEventListener('message', ({ data }: MessageEvent<string>) => {
        if (/"hasMore"|"data":{"messageType"/.test(data)) Object.assign(window, { answered: performance.now() })
      })
    }
  }
}

/** Time from the provider's next answer until the page shows the text. */
const untilShown = (page: Page, text: string) =>
  page.evaluate(async (text) => {
    // Answers from before this moment do not count. Until a first one came the note is undefined,
    // and the comparison is false.
    const since = performance.now()
    const answered = () => (window as unknown as { answered: number }).answered
    const isShown = () => document.querySelector('.message-list')?.textContent?.includes(text)
    while (!(answered() > since && isShown())) await new Promise(requestAnimationFrame)
    return performance.now() - answered()
  }, text)

/** Scrolls up until there is nothing older, and gives the longest task that kept the page busy. */
const scrollUp = (page: Page) =>
  page.locator('.message-list .box').evaluate(async (box) => {
    const tasks = [0]
    const observer = new PerformanceObserver((seen) => tasks.push(...seen.getEntries().map(({ duration }) => duration)))
    observer.observe({ type: 'longtask' })
    let still = 0
    // Older messages may arrive after the top is reached and move the place again, so it takes 30
    // frames in a row without movement to end.
    while (still < 30) {
      const place = box.scrollTop
      box.scrollTop -= 400
      await new Promise(requestAnimationFrame)
      still = box.scrollTop === place ? still + 1 : 0
    }
    observer.disconnect()
    return { longest: Math.max(...tasks), height: box.scrollHeight }
  })

test('a conversation of 2,000 messages', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  // An init script runs in documents loaded after this call, ahead of their own scripts, so it is
  // added before signing in.
  await page.addInitScript(noteAnswers)
  await signIn(page, '13800000001', '设计师')
  await page.evaluate(() => void (location.hash = '/chat/message'))
  const talk = (name: string) => page.locator('.conversation-list').getByRole('button', { name })
  const times = { open: [] as number[], sent: [] as number[] }
  // Has to be in the conversation from the start, as the first round waits for it.
  let latest = '白天够用'
  for (let round = 0; round < rounds; round++) {
    await talk('明远').click()
    // Started without await before the click, as the answer could otherwise come before the wait
    // begins. The same holds for sending below.
    const opened = untilShown(page, latest)
    await talk('亦辰设计').click()
    times.open.push(await opened)
    // The round makes each text different, so an earlier message cannot pass for the new one.
    latest = `第 ${round} 版`
    await page.getByPlaceholder('请输入聊天内容...').fill(latest)
    const sent = untilShown(page, latest)
    await page.keyboard.press('Enter')
    times.sent.push(await sent)
  }
  const { longest, height } = await scrollUp(page)
  await workbench.close()

  // Two thousand messages, each with its sender.
  expect(height).toBeGreaterThan(150_000)
  figure('conversation of 2,000 messages open after its answer, median', median(times.open), 'ms', 200)
  figure('sent message shown after the answer, median', median(times.sent), 'ms', 50)
  figure('longest task while 2,000 messages are scrolled through', longest, 'ms', 50)
})
