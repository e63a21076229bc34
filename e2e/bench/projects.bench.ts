import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from '../support/signIn'
import { openWorkbench } from '../support/workbench'
import { figure, median } from './figures'
import { timeUntil } from './measures'

const rounds = 12

async function measure(page: Page) {
  const menu = (entry: string) => page.getByRole('complementary').getByText(entry, { exact: true })
  const times = { list: [] as number[], change: [] as number[], details: [] as number[] }
  for (let round = 0; round < rounds; round++) {
    times.change.push((await timeUntil(menu('参与项目'), 'main [role=tablist]', 'getAttendProjectPage')).all)
    times.list.push((await timeUntil(menu('我的项目'), 'article', 'getOwnProjectsPage')).afterAnswer)
    const cover = page.getByRole('button', { name: /^查看/ }).nth(round)
    times.details.push((await timeUntil(cover, 'main h2', 'projectDetail')).all)
  }
  return times
}

test('project screens', async () => {
  const workbench = await openWorkbench()
  const page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
  const { list, change, details } = await measure(page)
  await workbench.close()

  expect(list.every(Number.isFinite)).toBe(true)
  figure('first page of projects drawn after its answer, median', median(list), 'ms', 150)
  figure('change to another screen, median', median(change), 'ms', 100)
  figure('details of a project opened, median', median(details), 'ms', 100)
})
