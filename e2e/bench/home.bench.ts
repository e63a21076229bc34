/*
 * Measures three things in one signed-in window: searches by picture, the painting of the home
 * page's feed, and scrolling through a very long feed. The first two use the services' own
 * answers. For the last, the feed's calls are answered by made-up notes, which stay in force from
 * then on, so it has to come last.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Note } from '#contract/records/note'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'
import { timeUntil } from './measures'

/** Opens the home page, and tells how long after the answer its feed is painted. */
async function openHome(page: Page) {
  // The earlier feed must have left the page, or its cards could be taken for the new ones.
  await page.locator('.chat-home').waitFor({ state: 'detached' })
  return (await timeUntil(page.getByTitle('首页'), '.note-feed article', 'nodeAndProductList')).afterAnswer
}

/** Thousands of notes, with pictures of many heights. */
async function writeNotes(page: Page, count: number) {
  const pictures = await page.evaluate(() =>
    Promise.all(
      Array.from({ length: 24 }, async (_, index) => {
        // Heights run from 350 to 780: index 1 gives 420, and index 7 gives 49 % 45 = 4, thus 390.
        const height = 350 + ((index * 7) % 45) * 10
        const canvas = Object.assign(document.createElement('canvas'), { width: 520, height })
        const brush = canvas.getContext('2d')!
        brush.fillStyle = `hsl(${index * 47} 32% 78%)`
        brush.fillRect(0, 0, 520, height)
        const picture = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg'))
        // Such an address is valid only as long as this document lives, so the page must not be
        // reloaded before the measurement.
        return URL.createObjectURL(picture!)
      }),
    ),
  )
  await page.route(/nodeAndProductList/, (route) => {
    // Pages start at 1 and hold 250 notes. With 2000 notes, page 3 starts after 500 and page 8 is
    // the last full one; page 9 gets an empty list, by which the feed can tell its end.
    const from = (Number(new URL(route.request().url()).searchParams.get('page')) - 1) * 250
    const list = Array.from({ length: Math.max(0, Math.min(250, count - from)) }, (_, at) => {
      const id = from + at + 1
      const node: Partial<Note> = {
        id,
        title: `第${id}篇笔记`,
        imageInfo: pictures[id % 24],
      }
      return { node }
    })
    return route.fulfill({ json: { code: 200, data: { list } } })
  })
}

/** Uploads a piece of a room as the page does, and tells how long each search by it takes. */
const searchByPicture = (page: Page, services: string) =>
  page.evaluate(async (services) => {
    const drawing = new Image()
    drawing.src = `data:image/svg+xml,${encodeURIComponent(await (await fetch(`${services}/pictures/rooms/3.svg`)).text())}`
    await drawing.decode()
    const canvas = Object.assign(document.createElement('canvas'), { width: 356, height: 340 })
    const times: number[] = []
    // Ten pieces, from 0 to 720 in steps of 80, so that no search repeats the picture of another.
    for (let left = 0; left < 800; left += 80) {
      canvas.getContext('2d')!.drawImage(drawing, -left, -400)
      const form = new FormData()
      form.append('file', (await new Promise<Blob | null>((done) => canvas.toBlob(done)))!, 'part.png')
      const stored = await fetch(`${services}/picsearch/uploadTempFile`, { method: 'POST', body: form })
      const { result: filePath } = (await stored.json()) as { result: string }
      // The upload is already done here, so only the search and the reading of its answer are
      // timed.
      const begun = performance.now()
      const answer = await fetch(`${services}/picsearch/searchByPath`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ filePath, pageSize: 20, index: 0, isMat: false }),
      })
      const { result } = (await answer.json()) as { result: { results: unknown[] } }
      // An answer without exactly 20 results becomes NaN, which fails the check for finite numbers
      // instead of passing as a quick search.
      times.push(result.results.length === 20 ? performance.now() - begun : NaN)
    }
    return times
  }, services)

test('home page', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
  const searches = await searchByPicture(page, workbench.services.origin)
  expect(searches.every(Number.isFinite)).toBe(true)
  figure('search by picture among 20,000 goods, median', median(searches), 'ms', 300)

  const times: number[] = []
  for (let round = 0; round < 7; round++) {
    times.push(await openHome(page))
    // Leaving the home page takes its feed away, which the next round waits for.
    await page.getByRole('button', { name: '工作台' }).click()
  }
  expect(times.every(Number.isFinite)).toBe(true)
  figure('home page with its feed, after the answer, median', median(times), 'ms', 300)

  await writeNotes(page, 2000)
  await openHome(page)
  const longest = await page.locator('.chat-home').evaluate(async (home) => {
    const frame = () => new Promise(requestAnimationFrame)
    // Jumps to the bottom frame by frame until the feed says that it has ended, so that loading
    // notes isn't part of what is measured.
    while (!home.textContent?.includes('已经到底啦')) {
      home.scrollTo(0, home.scrollHeight)
      await frame()
    }
    // The way back to the top is a jump, no scrolling.
    home.scrollTo(0, 0)
    // Half a second lets the work caused by the jump finish before the observer starts.
    await new Promise((done) => setTimeout(done, 500))
    const tasks: number[] = []
    const observer = new PerformanceObserver((list) => tasks.push(...list.getEntries().map(({ duration }) => duration)))
    observer.observe({ type: 'longtask' })
    // The height is read anew at each step, as it may change while cards are drawn.
    for (let top = 0; top < home.scrollHeight; top += 400) {
      home.scrollTo(0, top)
      await frame()
    }
    // Entries reach the observer with a delay, and disconnecting drops those not yet delivered.
    await new Promise((done) => setTimeout(done, 100))
    observer.disconnect()
    // The browser reports only tasks of at least 50 ms, so a smooth run leaves the list empty and
    // gives 0.
    return Math.max(0, ...tasks)
  })
  figure('longest task over 50 ms while 2,000 cards of the feed are scrolled through', longest, 'ms', 50)
  await workbench.close()
})
