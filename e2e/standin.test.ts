import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { request } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { chromium, type Page } from 'playwright-core'
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest'
import { findBrowser } from '../tools/browser.mjs'
import { killBrowser, processesOf } from './support/processes'
import { openWorkbench, type Workbench } from './support/workbench'

/** What the desktop stand-in does beyond the roads through the workbench. */

let workbench: Workbench
let page: Page
beforeAll(async () => {
  workbench = await openWorkbench()
  page = await workbench.mainWindow()
})
afterAll(() => workbench.close())

test('saves a file that a page has made', async () => {
  const path = join(workbench.folder, '图片.txt')
  // Not awaited here: it settles only when the download is done, and the click that starts the
  // download comes below.
  const saved = workbench.application.evaluate(
    ({ session }, path) =>
      new Promise((resolve) => {
        session.defaultSession.once('will-download', (_event, item) => {
          item.setSavePath(path)
          item.once('done', (_event, state) => resolve([state, item.getFilename(), item.getReceivedBytes()]))
        })
      }),
    path,
  )
  await page.evaluate(() => {
    const link = document.createElement('a')
    link.href = URL.createObjectURL(new Blob(['内容']))
    link.download = 'made.txt'
    link.click()
  })
  // The name is the one the link suggests, not that of the save path. Two characters of three
  // bytes each in UTF-8 make 6 bytes.
  expect(await saved).toEqual(['completed', 'made.txt', 6])
  expect(await readFile(path, 'utf8')).toBe('内容')
})

test('a call whose answer is lost fails, and is not repeated', async () => {
  const address = `${workbench.services.origin}/api/front/forCodReq/getHouseTypeList`
  const get = () => page.evaluate(async (address) => (await (await fetch(address)).text()).length, address)
  // Only over a connection that has served before do browsers repeat a call.
  expect(await get()).toBeGreaterThan(0)
  await workbench.services.lose('getHouseTypeList')
  // Had the browser repeated the call and got an answer, `get` would resolve and this would fail.
  await expect(get()).rejects.toThrow('Failed to fetch')
})

test('lets nobody in without the address of a window', async () => {
  const { origin, pathname } = new URL(page.url())
  const status = async (path: string, headers = {}) => {
    const [response] = await once(request(origin + path, { headers }).end(), 'response')
    response.resume()
    return response.statusCode
  }
  expect(await status(pathname)).toBe(200)
  // Only the first eight word characters in a row are changed here, and only the host below, so
  // each refusal has a single cause.
  expect(await status(pathname.replace(/\w{8}/, '00000000'))).toBe(403)
  expect(await status(pathname, { host: 'elsewhere.example' })).toBe(403)
})

test.runIf(process.platform !== 'win32').each([
  ['Ctrl+C', 'SIGINT', 'main'],
  ['a killed main process', 'SIGKILL', 'main'],
  ['a killed browser', 'SIGKILL', 'browser'],
] as const)('leaves nothing behind after %s', async (_name, signal, victim) => {
  const other = await openWorkbench()
  const main = other.application.process()
  if (victim === 'main') main.kill(signal)
  else killBrowser(other.folder)
  // A process that exits has an exit code, one that a signal ends has only a signal code. While it
  // runs both are null; an exit code of 0 counts as ended, since `??` passes over null alone.
  await expect.poll(() => main.exitCode ?? main.signalCode).not.toBeNull()
  // The services get their folder through the environment, which `ps` does not list here, so they
  // don't count. They run until `close` stops them.
  await expect.poll(() => processesOf(other.folder)).toEqual([])
  await other.close()
})

test.runIf(process.platform !== 'win32')('ends with whoever started it, however that ended', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'workbench-'))
  // The services are given the folder as an argument too, which puts it in their command line,
  // where `processesOf` looks.
  const start = (program: string) =>
    `spawn(process.execPath, ['dist-standin/${program}', '.', '--user-data-dir=${folder}'], { env: { ...process.env, PORT: 0, DATA: '${folder}' } })`
  const starter = spawn(process.execPath, [
    '-e',
    `const { spawn } = require('child_process'); ${start('desktop.cjs')}; ${start('services.mjs')}.stdout.once('data', () => console.log('up'))`,
  ])
  await once(starter.stdout, 'data')
  // The starter's own command line contains the folder as well, so it makes three together with
  // the two programs.
  expect(processesOf(folder).length).toBeGreaterThan(2)
  // SIGKILL can't be caught, so the starter has no chance to end its children: they have to notice
  // by themselves.
  starter.kill('SIGKILL')
  await expect.poll(() => processesOf(folder)).toEqual([])
  await rm(folder, { recursive: true, force: true, maxRetries: 5 })
})

test.runIf(process.platform !== 'win32')('starts again when the main process wants it', async () => {
  const other = await openWorkbench()
  const before = other.application.process().pid
  const userData = await other.application.evaluate(({ app }) => app.getPath('userData'))
  // A file that is missing, empty or no number gives the old process number, so the poll below
  // goes on until the file names a new process.
  const runs = async () => {
    const holder = await readFile(join(userData, 'running'), 'utf8').catch(() => '')
    return Number(holder) || before!
  }
  await other.application.evaluate(({ app }) => {
    // This only arranges the new start, which happens once the application quits.
    app.relaunch()
    app.quit()
  })
  await expect.poll(runs).not.toBe(before)
  process.kill(await runs())
  await expect.poll(() => processesOf(other.folder)).toEqual([])
  await other.close()
})

// Only Linux tells whether there is one.
test.runIf(process.platform === 'linux')('opens the windows in any browser where there is no screen', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'workbench-'))
  const { DISPLAY: _, WAYLAND_DISPLAY: __, ...env } = process.env
  const program = spawn(process.execPath, ['dist-standin/desktop.cjs', '.', `--user-data-dir=${folder}`], { env })
  const ended = once(program, 'exit')
  const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] })
  onTestFinished(async () => {
    program.kill()
    await browser.close()
    await rm(folder, { recursive: true })
  })
  const tabs = await browser.newContext()
  const main = await tabs.newPage()

  // What was printed while the browser started still waits in the pipe, so the first line isn't
  // missed.
  const printed = once(createInterface({ input: program.stdout }), 'line', { signal: AbortSignal.timeout(60_000) })
  await main.goto(String((await printed)[0]).replace(/^.* /, ''))
  // Nobody reads any more what it has to say.
  program.stdout.destroy()
  // Whatever the program writes from here on meets a closed pipe. The refused request below makes
  // it write, and the later steps need it to be still running.
  program.stderr.destroy()
  // The splash gives its tab to the workbench.
  await main.waitForURL(/index\.html/)
  await main.waitForFunction(() => document.body.innerText)

  // Browsers let a page open another one only after the user has done something in it, and this
  // click counts as that.
  await main.mouse.click(5, 5)
  // Refused, which the main process writes down.
  await main.evaluate(() => window.desktop.request('open-new-win', {}).catch(() => undefined))
  const opened = tabs.waitForEvent('page')
  await main.evaluate(() => window.desktop.request('open-new-win', { url: '/win_window/library' }))
  expect((await opened).url()).toContain('#/win_window/library')
  const instead = main.getByRole('dialog', { name: '岚序筑映' })
  expect(await instead.count()).toBe(0)

  // The dialog that was absent a moment ago has to appear now, and its button ends the program by
  // itself: code 0 and no signal.
  await main.evaluate(() => window.desktop.request('window-hide'))
  await instead.getByRole('button', { name: '退出' }).click()
  expect(await ended).toEqual([0, null])
})
