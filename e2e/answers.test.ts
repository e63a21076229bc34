import { expect, test } from 'vitest'
import { followCalls, goRound, roles } from './support/round'
import { signIn } from './support/signIn'
import { openWindow } from './support/workbench'

/** What is drawn where a value is missing, with the words around it. */
const missing = /.{0,20}(\bnull\b|NaN|undefined|Invalid Date|\[object ).{0,20}/g

test('all screens bear answers with null for what is empty, and with numbers as text', async () => {
  const { workbench, page } = await openWindow()
  // They would take most of the time.
  await page.route('**/pictures/**', (picture) => picture.abort())
  const faults = new Set<string>()
  let place = ''
  page.on('pageerror', ({ message }) => faults.add(`${place}: ${message}`))
  page.on('console', (said) => /^\w*Error\b/.test(said.text()) && faults.add(`${place}: ${said.text()}`))
  const quiet = followCalls(page)
  const content = page.locator('main.content')
  await workbench.services.vary()
  for (const [account, role] of roles) {
    place = role
    await signIn(page, account, role)
    await goRound(page, quiet, async (screen) => {
      place = `${role}, ${screen}`
      await expect.poll(() => content.innerText()).not.toMatch(/^\s*$|加载中/)
      for (const [words] of (await page.locator('body').innerText()).matchAll(missing)) faults.add(`${place}: ${words}`)
    })
  }
  await workbench.close()
  expect([...faults]).toEqual([])
})
