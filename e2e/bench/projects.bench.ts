/*
 * Goes round between two lists of projects and the details of a project, then opens and scrolls an
 * album. Each round times the change of screen and the details from the click, but the own
 * projects from their answer. The album comes last, because its made-up photographs stay in place
 * for the page from then on.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'
import { holdPhotographs, timeUntil } from './measures'

const rounds = 12

async function measure(page: Page) {
  const menu = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true })
  const times = { list: [] as number[], change: [] as number[], details: [] as number[] }
  for (let round = 0; round < rounds; round++) {
    times.change.push((await timeUntil(menu('参与项目'), 'main [role=tablist]', 'getAttendProjectPage')).all)
    // Its cards would else be taken for those of the next list.
    await page.locator('main article').first().waitFor()
    times.list.push((await timeUntil(menu('我的项目'), 'article', 'getOwnProjectsPage')).afterAnswer)
    // Another project each round, from the first to the twelfth, so the list has to show at least
    // 12.
    const cover = page.getByRole('button', { name: /^查看/ }).nth(round)
    times.details.push((await timeUntil(cover, 'main h2', 'projectDetail')).all)
  }
  return times
}

/** Opens the album of a project, scrolls through it, and tells how long the tab took and the page was blocked at worst. */
async function measureAlbum(page: Page) {
  // Pictures are answered by this route from here on, so it must stand before the album asks for
  // them.
  await holdPhotographs(page)
  await page.getByRole('button', { name: '查看四百张照片的老宅改造' }).click()
  const tab = page.getByRole('tab', { name: '项目相册' })
  await tab.waitFor()
  const { all: opened } = await timeUntil(tab, 'main figure', 'projectDetail')
  const blocked = await page.evaluate(async () => {
    // The 0 stands for no long task at all, as Math.max of nothing would be -Infinity.
    const tasks: number[] = [0]
    new PerformanceObserver((list) => tasks.push(...list.getEntries().map(({ duration }) => duration))).observe({
      entryTypes: ['longtask'],
    })
    // Finds the scrolling element by its behaviour: the first in main with more than 5000 px of
    // content and automatic overflow.
    const scroll = [...document.querySelectorAll('main *')].find(
      (element) => element.scrollHeight > 5000 && getComputedStyle(element).overflowY === 'auto',
    )!
    // The place can be a fraction. With a height of 20000 and 900 in view it may stop at 19099.5,
    // and without the 1 px the loop would not end.
    while (scroll.scrollTop + scroll.clientHeight < scroll.scrollHeight - 1) {
      scroll.scrollTop += 400
      await new Promise(requestAnimationFrame)
    }
    // Long tasks are reported some time after they ended, so the last ones need a moment.
    await new Promise((quiet) => setTimeout(quiet, 200))
    return Math.max(...tasks)
  })
  return { opened, blocked }
}

test('project screens', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
  // A full buffer takes no more entries, and timeUntil would then find no answer and give NaN.
  await page.evaluate(() => performance.setResourceTimingBufferSize(10_000))
  const { list, change, details } = await measure(page)
  // The rounds end on the details of a project. This leads back to the list from which the album
  // is opened.
  await page.getByRole('complementary').getByText('参与项目', { exact: true }).click()
  await page.getByRole('complementary').getByText('我的项目', { exact: true }).click()
  const album = await measureAlbum(page)
  await workbench.close()

  expect(list.every(Number.isFinite)).toBe(true)
  figure('first page of projects drawn after its answer, median', median(list), 'ms', 150)
  figure('change to another screen, median', median(change), 'ms', 100)
  figure('details of a project opened, median', median(details), 'ms', 100)
  figure('tab with an album of 400 pictures opened', album.opened, 'ms', 100)
  figure('longest task while that album is scrolled', album.blocked, 'ms', 50)
})
