/*
 * Three times in one workbench, a computer is asked for, entered and quit again, so that each run
 * starts without a session. The median of the three times is reported against a limit of 1500 ms.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { askForComputer, played, quit } from '../support/cloud'
import { press } from '../support/press'
import { openWorkbench, type Workbench } from '../support/workbench'
import { figure, median } from './figures'

let workbench: Workbench
beforeAll(async () => void (workbench = await openWorkbench()))
afterAll(() => workbench?.close())

test('a rented computer shows its first picture', async () => {
  const page = await workbench.mainWindow()
  const times: number[] = []
  for (let run = 0; run < 3; run++) {
    await askForComputer(page, '13800000001', '设计师')
    await page.getByText('云硬盘(Z): 100G').waitFor()
    // The clock starts only once the computer's details are shown, so asking for it isn't counted.
    const pressed = performance.now()
    await press(page, '进入云电脑')
    const machine = await played(workbench, 'HMYGamePC')
    times.push(performance.now() - pressed)
    await machine.getByAltText('欢迎使用云电脑').click()
    await quit(machine)
    await press(page, '确定')
  }
  expect(times).toHaveLength(3)
  figure('From the click to the first picture of a rented computer', median(times), 'ms', 1500)
})
