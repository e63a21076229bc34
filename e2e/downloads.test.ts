/*
 * Downloads the companion client and a large attachment with the real application, and checks the
 * files that end up on disk. A small server in the test hands out the attachment in ranges and can
 * stall or refuse, steered by the shared `site` object. The tests build on one another: the client
 * installed first is updated next, and the attachment goes into its folder. The last test opens a
 * second workbench with the settings of a cloud PC.
 */
import { randomBytes } from 'node:crypto'
import { mkdir, readdir, readFile, rm } from 'node:fs/promises'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { hearStarts, launcher } from './support/companion'
import { press } from './support/press'
import { signIn } from './support/signIn'
import { openWorkbench, type Workbench } from './support/workbench'

/**
 * Declared with `var`, since only that makes the name a property of `globalThis` for the type
 * checker. The value lives in the application's main process, not in the test.
 */
declare global {
  var shown: string[]
}

const MiB = 1024 * 1024
const fileName = '客厅灯光100%.zip'
/**
 * Random bytes differ from place to place, so a piece that is missing or written at the wrong
 * offset shows when the file is compared.
 */
const content = randomBytes(24 * MiB)

/** Serves the attachment: its first half at once, the rest only while `flows`. */
const site = { flows: false, refusing: undefined as Promise<void> | undefined, ranges: [] as string[] }
let server: Server
let workbench: Workbench
let page: Page
let client: string

const inDialog = (title: string, name: string) => press(page.getByRole('dialog', { name: title }), name)
const panel = () => page.getByRole('region', { name: '通知' })
/**
 * Files arrive below the folder that the user has picked, under their own name with its percent
 * sign.
 */
const saved = () => readFile(join(client, 'VT/Download', fileName))

/** What the system would show: the folder that the user picks, and the files shown in theirs. */
const standForTheUser = () =>
  workbench.application.evaluate(({ dialog, shell }, client) => {
    // `client` is the argument handed over with the function, which runs in another process and
    // can't see the variables of the test.
    dialog.showOpenDialog = () => Promise.resolve({ canceled: false, filePaths: [client] })
    globalThis.shown = []
    shell.showItemInFolder = (path) => void globalThis.shown.push(path)
  }, client)

beforeAll(async () => {
  server = createServer(({ method, headers }, response) => {
    // "bytes=5242880-10485759" gives these two numbers. Without an end the range runs to the last
    // byte, 25165823, and without a header it covers everything.
    const [start = 0, end = content.length - 1] = headers.range?.match(/\d+/g)?.map(Number) ?? []
    if (site.refusing) return void site.refusing.then(() => response.writeHead(503).end())
    if (headers.range) response.setHeader('content-range', `bytes ${start}-${end}/${content.length}`)
    response.writeHead(headers.range ? 206 : 200, { etag: '"1"', 'content-length': end - start + 1 })
    // A HEAD request gets the size and the tag but isn't counted among the ranges.
    if (method === 'HEAD') return response.end()
    site.ranges.push(headers.range ?? '')
    const rest = content.subarray(start, end + 1)
    // With pieces of 5 MiB, those starting at 0, 5 and 10 are sent whole. Those at 15 and 20 get 1
    // MiB each and then hang, which makes 17 of 24.
    if (site.flows || start < 15 * MiB) return response.end(rest)
    // It waits until the client gives up.
    return response.write(rest.subarray(0, MiB))
  })
  // Port 0 lets the system choose a free one, which is known only once the server listens; the
  // address below depends on this wait.
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  const attachments = `http://127.0.0.1:${(server.address() as AddressInfo).port}/sucai`
  workbench = await openWorkbench({ settings: { attachments } })
  client = join(workbench.folder, 'client')
  // The folder has to exist before it can be offered as the one the user picked.
  await mkdir(client)
  await standForTheUser()
  page = await workbench.mainWindow()
  await signIn(page, '13800000001', '设计师')
})
afterAll(async () => {
  await workbench?.close()
  server.close()
})

test('the companion client is downloaded, unpacked, recognised and started', async () => {
  await press(page, '工作台')
  await press(page, '立即安装')
  // Confirming without a folder is answered by a request to choose one; the next press on 设置
  // brings up the replaced system dialog.
  await inDialog('筑映绘境软件', '确定')
  await page.getByText('请设置绘境软件保存路径').waitFor()
  await inDialog('筑映绘境软件', '设置')
  await page.getByRole('dialog').getByText('未安装').waitFor()
  await inDialog('筑映绘境软件', '确定')
  await page.getByText('绘境软件下载成功，选择任意项目打开即可使用').waitFor()
  await inDialog('提示', '确定')
  await expect.poll(() => page.getByText('系统检测到您还未安装').count()).toBe(0)

  // Listening begins before the start, so that the call can't be missed.
  const started = await hearStarts(workbench)
  // The space in the identifier shows that it reaches the program as one argument.
  expect(await page.evaluate(() => window.desktop.request('start-companion', { version: '1.1', openId: 'a b' }))).toBe(
    true,
  )
  await expect.poll(started).toEqual([[join(client, launcher), 'a b']])
})

test('the work area brings the scenes of the companion client up to date', async () => {
  await press(page, '工作台')
  await page.getByText('绘境更新完成').first().waitFor()
  // Sorted, because the order in which a folder is read isn't fixed. The comparison also fails if
  // a scene is left over.
  const packs = async () => (await readdir(join(client, 'VT/Content/Paks'))).sort()
  await expect.poll(packs).toEqual(['bedroom.pak', 'living.pak'])
})

test('an attachment is paused, continued after a crash of the application, and opened', async () => {
  await press(page, '通知')
  await panel().getByRole('tab', { name: '近期下载' }).click()
  await panel().getByRole('button', { name: '全部下载记录' }).click()
  await page.getByRole('button', { name: '重新下载' }).first().click()
  // Three pieces, and the beginnings of two more.
  await panel().getByText('17.0 MB/24.0 MB').waitFor()
  await panel().getByRole('button', { name: '暂停下载' }).click()
  // Continuing makes the button offer a pause again, which tells that the download is running when
  // the application is killed.
  await panel().getByRole('button', { name: '继续下载' }).click()
  await panel().getByRole('button', { name: '暂停下载' }).waitFor()

  await workbench.killAndRestart()
  // The replacements were lost with the old process and have to be made again in the new one.
  await standForTheUser()
  page = await workbench.mainWindow()
  // Emptied, so that just the requests after the restart are counted.
  site.ranges = []
  site.flows = true
  // Unread notices show themselves when work begins.
  await panel().getByRole('tab', { name: '近期下载' }).click()
  await panel().getByRole('button', { name: '继续下载' }).click()
  await panel().getByText('24.0MB · 完成').waitFor()
  // Two pieces were unfinished, and two requests fetch them; the three complete ones survived the
  // crash and aren't asked for again.
  expect(site.ranges).toHaveLength(2)
  expect((await saved()).equals(content)).toBe(true)

  await panel().getByRole('button', { name: '打开文件' }).click()
  const shown = () => workbench.application.evaluate(() => globalThis.shown)
  await expect.poll(shown).toEqual([join(client, 'VT/Download', fileName)])
})

test('a download that fails can be tried again, or taken from the list', async () => {
  // The file vanishes behind the application's back, and opening it turns the finished entry into
  // a failed one.
  await rm(join(client, 'VT/Download', fileName))
  await panel().getByRole('button', { name: '打开文件' }).click()
  await panel().getByText('下载失败').waitFor()
  let refuse = () => {}
  // Keeps the answer back until `refuse` is called, so that the entry can be seen in its running
  // state first.
  site.refusing = new Promise((done) => (refuse = done))
  await panel().getByRole('button', { name: '重新下载' }).click()
  // The old message has to go before the refusal, or the next wait would be satisfied by it.
  await panel().getByText('下载失败').waitFor({ state: 'detached' })
  refuse()
  await panel().getByText('下载失败').waitFor()
  site.refusing = undefined
  await panel().getByRole('button', { name: '重新下载' }).click()
  await panel().getByText('24.0MB · 完成').waitFor()
  expect((await saved()).equals(content)).toBe(true)

  await rm(join(client, 'VT/Download', fileName))
  await panel().getByRole('button', { name: '打开文件' }).click()
  await panel().getByRole('button', { name: '取消下载' }).click()
  await expect.poll(() => panel().getByText(fileName).count()).toBe(0)
})

test('on a cloud PC the workbench signs in by itself and offers the companion client', async () => {
  const folder = join(workbench.folder, 'rented')
  // Both paths lie in the test's own folder and stand for what the workbench looks for on a rented
  // machine.
  const cloudPc = { marker: join(folder, 'HM-GameServer'), drive: join(folder, 'Z') }
  await mkdir(cloudPc.marker, { recursive: true })
  await mkdir(cloudPc.drive)
  const rented = await openWorkbench({
    settings: { cloudPc },
    args: [' --extraData account:13800000001,pwd:lanxu123,lxuUid:4001'],
  })
  // The second application is closed even if a step fails, since `afterAll` knows nothing of it.
  try {
    page = await rented.mainWindow()
    await press(page, '立即安装')
    await page.getByText('绘境软件下载成功').waitFor()
    await press(page, '确定')
    await page.getByRole('heading', { name: '更新日志' }).waitFor()
    await press(page, '我知道了')
    await page.getByText('书瑶 / 设计师').waitFor()
    expect(await readdir(join(cloudPc.drive, 'HUIJING'))).toContain(launcher)

    // The profile is kept: what is left of the last time doesn't get in the way of the next.
    const { services } = rented
    // Both answers are kept back over the restart, so that they arrive while the test is watching
    // for them.
    for (const operation of ['loginForIm', 'messagePage']) await services.hold(operation)
    await rented.killAndRestart()
    page = await rented.mainWindow()
    // The waits are set up before the answers are let go.
    const answers = [/loginForIm/, /message\/page/].map((call) => page.waitForResponse(call))
    await services.free()
    await Promise.all(answers)
    await page.getByText('书瑶 / 设计师').waitFor()
    // Meaningful only after both answers have come, as one of them could still have reported an
    // expired session.
    expect(await page.getByText('登录过期').count()).toBe(0)
  } finally {
    await rented.close()
  }
})
