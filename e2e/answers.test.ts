/*
 * For each role the test goes round the screens twice, first with the services' ordinary answers
 * and then with varied ones. The first round notes how many rows or cards each screen draws, and
 * the second must reach at least that number without showing traces of missing values. Faults are
 * gathered in a set under the screen they belong to and compared at the end, so one run reports
 * them all.
 */
import { expect, test, vi } from 'vitest'
import { followCalls, goRound, roles } from './support/round'
import { signIn } from './support/signIn'
import { openWindow } from './support/workbench'

/** What is drawn where a value is missing, with the words around it. */
const missing = /.{0,20}(\bnull\b|NaN|undefined|Invalid Date|\[object ).{0,20}/g

/** Rows of tables, and what stands in the places of cards. */
const drawn =
  '[role=row]:has([role=cell]), .el-table__row, .card-grid .items > * > .line > * > *, .card-flow > * > *, .tile > *'

test.each(roles)(
  '%s, %s: all screens bear answers with null for what nobody has filled in, and with numbers as text',
  async (account, role) => {
    const { workbench, page } = await openWindow()
    // They would take most of the time.
    await page.route('**/pictures/**', (picture) => picture.abort())
    const faults = new Set<string>()
    let place = 'home'
    page.on('pageerror', ({ message }) => faults.add(`${place}: ${message}`))
    page.on('console', (said) => /^\w*Error\b/.test(said.text()) && faults.add(`${place}: ${said.text()}`))
    const quiet = followCalls(page)
    const content = page.locator('main.content')
    // Neither a blank screen nor one that still says it is loading may be counted.
    const untilFilled = () => expect.poll(() => content.innerText()).not.toMatch(/^\s*$|加载中/)
    const entries = content.locator(drawn).filter({ visible: true })

    const counts = new Map<string, number>()
    const count = async (screen: string) => {
      await untilFilled()
      counts.set(screen, await entries.count())
    }
    await signIn(page, account, role)
    await goRound(page, quiet, count, { further: false })

    await workbench.services.vary()
    // Signing in anew lets the varied answers reach the sign-in too.
    await signIn(page, account, role)
    await goRound(page, quiet, async (screen) => {
      place = screen
      await untilFilled()
      const before = counts.get(screen) ?? 0
      // Running out of time is noted as a fault and doesn't end the round.
      await vi
        .waitUntil(async () => (await entries.count()) >= before, { timeout: 10_000 })
        .catch(() => faults.add(`${place}: fewer than ${before} rows or cards`))
      for (const [words] of (await page.locator('body').innerText()).matchAll(missing)) faults.add(`${place}: ${words}`)
    })
    await workbench.close()
    expect([...faults]).toEqual([])
    // If the selector matched nothing, all counts would be 0 and the comparison above could not
    // fail.
    expect(Math.max(...counts.values())).toBeGreaterThan(10)
  },
)
