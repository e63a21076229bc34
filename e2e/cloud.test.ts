/*
 * Drives a rented cloud computer, cloud browsing and the disk of such a computer through the real
 * window, from payment to bill. The tests share one workbench and one page, so balances and open
 * windows carry over from test to test, and the order of the tests matters. The page starts a use,
 * the computer or project appears in a window of its own, and when that window closes the page
 * tells the cost. Answers of the services are held, refused or lost on purpose, to show that money
 * is taken once.
 */
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { ask, signedIn } from '../standin/services/testClient'
import { askForComputer, played, quit } from './support/cloud'
import { press } from './support/press'
import { agree, closeAll, told } from './support/prompts'
import { signIn } from './support/signIn'
import { openWindow, type Workbench } from './support/workbench'

let workbench: Workbench
let page: Page

beforeAll(async () => {
  ;({ workbench, page } = await openWindow())
})
afterAll(() => workbench?.close())

/** What a use has cost, which depends on how long it took. */
async function billed() {
  // The pattern takes a cost below one yuan that isn't zero: 0.35 gives 0.35, while 0.00 finds
  // nothing and gives NaN, which no balance on the page can match later.
  const cost = await page.getByText('本次费用：').innerText()
  await press(page, '确定')
  return Number(/0\.(?!00)\d\d/.exec(cost)?.[0])
}

test('who has paid too little recharges, works on a rented computer, replaces it by another, and gets the bill', async () => {
  await askForComputer(page, '13800000002', '玩家')
  await page.getByText('余额：￥1.00元').waitFor()
  await press(page, '进入云电脑')
  await page.getByText('余额不足一小时，请充值').waitFor()

  // The wait for the printed address begins before the press that causes it, and is awaited only
  // when the address is needed.
  const ordered = workbench.services.prints(/10 yuan at (\/pay\/\d+)/)
  await press(page, '充值')
  const form = { method: 'POST', body: new URLSearchParams({ choice: 'pay' }) }
  const address = workbench.services.origin + (await ordered)
  // Pressed twice on the phone, it is still one payment.
  await Promise.all([fetch(address, form), fetch(address, form)])
  // One yuan and one payment of ten make 11.00; a payment counted twice would show 21.00.
  await page.getByText('余额：￥11.00元').waitFor()

  await press(page, '进入云电脑')
  const first = await played(workbench, 'HMYGamePC')
  // Browsers write addresses down.
  expect(first.url()).not.toContain('lanxu123')
  await press(page, '云电脑登录')
  await press(page, '进入云电脑')
  // The listener has to stand before the confirmation, since the first window may close before the
  // press has returned.
  const closed = first.waitForEvent('close')
  await press(page, '确定')
  await closed
  // The bill of the first use lies over the page and is dismissed here, before the second computer
  // is looked for.
  const costs = [await billed()]
  const second = await played(workbench, 'HMYGamePC')
  // Whatever the provider's script does, the computer can be given back.
  await second.evaluate(() => {
    const fail = () => {
      throw new Error('The script has a fault')
    }
    // All three functions throw from now on, so neither full screen nor the stopping of the
    // session can rely on them.
    Object.assign(window.Cloudplay!, { fullScreenFn: fail, getCid: fail, stopSDK: fail })
  })
  await second.getByAltText('欢迎使用云电脑').click()
  // Who merely looks at the entry again still gets the bill.
  await press(page, '云电脑登录')
  // Once the button is there the entry has been looked at; its dialogs are then closed so that
  // they don't cover the bill.
  await page.getByRole('button', { name: '进入云电脑' }).waitFor()
  await closeAll(page)
  await quit(second)
  costs.push(await billed())

  await press(page, '云电脑登录')
  const balance = page.getByText('余额：￥')
  // With costs of 0.35 and 0.20, 11 becomes 10.45. Rounding to two places below hides the small
  // errors of subtracting fractions.
  const left = costs.reduce((sum, cost) => sum - cost, 11)
  await expect.poll(() => balance.textContent()).toContain(`${left.toFixed(2)}元`)
})

test('the window of a computer that never started can be left', async () => {
  await askForComputer(page, '13800000001', '设计师')
  // The refusal must be in place before the press, as the new window asks for this list while it
  // starts.
  await workbench.services.refuse('/api/front/dict/getDictItems/YUN_COMPUTER')
  await press(page, '进入云电脑')
  const computer = await workbench.window('HMYGamePC?')
  await computer.getByText('服务拒绝了这次操作').waitFor()
  await quit(computer)
  await expect.poll(() => computer.isClosed()).toBe(true)
})

test('a second project takes the place of the first, whose use then stands in the records', async () => {
  await signIn(page, '13800000001', '设计师')
  await page.getByRole('button', { name: '我的项目' }).click()
  // Takes the project at the given place, counted from 0, and the free way of browsing it.
  const browse = async (place: number) => {
    await page.getByRole('button', { name: '云浏览' }).nth(place).click()
    await page.getByRole('button', { name: /^免费浏览/ }).click()
  }
  await browse(0)
  const first = await played(workbench, 'HMYGame')
  // The name is read from what follows the last question mark, which also works when the query
  // stands behind a hash. It identifies the record further down.
  const name = new URLSearchParams(first.url().split('?').at(-1)).get('projectName')!
  await browse(1)
  const closed = first.waitForEvent('close')
  await press(page, '确定')
  await closed
  await played(workbench, 'HMYGame')

  // Changing the hash moves to the records without loading the page anew.
  await page.evaluate(() => (location.hash = '/chat/consumption'))
  const row = page.getByRole('row').filter({ hasText: `云浏览  ${name}` })
  await row.waitFor()
  // The cells may come in any order and among others: a duration of one digit such as 1分钟, the
  // device, and a cost of 0.
  expect(await row.getByRole('cell').allTextContents()).toEqual(
    expect.arrayContaining([expect.stringMatching(/^\d分钟$/), 'pc端', '0']),
  )
})

test('a disk is paid for once, also when its dialog is closed or the page read anew before the answer comes', async () => {
  const { services } = workbench
  const renew = async () => {
    await press(page, '续期')
    await page.getByText('实付价：￥60').waitFor()
  }
  // Leaves a payment under way: the request has gone out, its answer is held, and the dialog is
  // closed. The caller has to free the services afterwards.
  const beginPayment = async () => {
    await renew()
    await services.hold('expansionDisk')
    const sent = page.waitForRequest(/expansionDisk/)
    await press(page, '确认支付')
    await sent
    await page.keyboard.press('Escape')
  }
  await askForComputer(page, '13800000001', '设计师')
  await beginPayment()
  await press(page, '扩容')
  // The other dialog shares the state of the unfinished payment: its button is busy and its price
  // is a dash until the answer comes.
  await page.locator('.is-loading').filter({ hasText: '确认支付' }).waitFor()
  await page.getByText('实付价：￥-').waitFor()
  // More room hasn't been paid for by that, and can be now.
  await services.free()
  await page.getByText('实付价：￥120').waitFor()
  await page.keyboard.press('Escape')

  await beginPayment()
  // Entering again gives a page that knows nothing of the payment still held, so a second one
  // could be begun from it.
  await askForComputer(page, '13800000001', '设计师')
  await renew()
  await press(page, '确认支付')
  // Declining the question keeps the second payment from being made.
  await press(page.getByRole('dialog', { name: '提示' }), '取消')
  await services.free()
  const { login } = await signedIn(services.origin, '13800000001')
  const left = () => ask(`${services.origin}/api/front/datahome/getUserYue`, 'GET', login)
  // A further payment of 60 would leave 82.40 instead.
  const paidOnce = expect.objectContaining({ data: { nowMoney: '142.40' } })
  await expect.poll(left).toEqual(paidOnce)
  // The dialog still stands on the old expiry date, which the freed payment has moved. The press
  // is therefore refused, and the balance is read again to prove it.
  await press(page, '确认支付')
  await told(page, '到期时间已变更，请核对后重新支付')
  expect(await left()).toEqual(paidOnce)
})

test('a disk is paid for at the price that is shown, and once when the payment gets no answer', async () => {
  await askForComputer(page, '13800000001', '设计师')
  await press(page, '续期')
  await page.getByText('实付价：￥60').waitFor()
  // It is exchanged for a larger one elsewhere.
  const { origin } = workbench.services
  const { login } = await signedIn(origin, '13800000001')
  // The same account changes its disk past the page, whose dialog goes on showing 60 until the
  // payment is tried.
  await ask(`${origin}/api/front/seahorse/expansionDisk`, 'POST', login, { diskSize: 200, buyTime: 1 })
  await press(page, '确认支付')
  await told(page, '价格已变更，请核对后重新支付')
  await page.getByText('实付价：￥120').waitFor()

  await workbench.services.fail('expansionDisk')
  await press(page, '确认支付')
  await told(page, '没有收到支付结果，请先查看余额和到期时间')
  // After the failure nothing was paid, so the page asks before it pays again. This time the
  // answer is lost, and the page still has to find out that the payment succeeded.
  await workbench.services.lose('expansionDisk')
  await press(page, '确认支付')
  await agree(page)
  await told(page, '支付成功')
  await expect.poll(() => page.getByRole('button', { name: '确认支付' }).count()).toBe(0)
})
