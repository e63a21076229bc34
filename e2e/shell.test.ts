/*
 * Drives the running desktop application through Playwright and checks its windows, tray, menu and
 * request channels from outside. One workbench is opened before the tests and shared, together
 * with a temporary folder and a local HTTP server that plays the outside site; the cloud PC test
 * opens a workbench of its own. Order matters: the first test sets `main`, through which the later
 * ones speak to the application, and the test that closes the main window ends the shared
 * application. Questions go out through `ask` and `tell`, while messages from the main process
 * gather in `window.heard` of each application page and are read with `heard`.
 */
import { existsSync } from 'node:fs'
import { mkdir, mkdtemp, rm } from 'node:fs/promises'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { MainMessageName, PageMessageName, RequestName, RequestPayload, RequestReply } from '#contract/channels'
import { openWorkbench, type Workbench } from './support/workbench'

/**
 * The first two live in the main process, where `beforeAll` sets them up. `heard` lives in the
 * pages, so a test can reach any of them only through `evaluate`.
 */
declare global {
  var tray: Electron.Tray
  var errorBoxes: string[]
  interface Window {
    heard: { channel: string; payload: unknown }[]
  }
}

/**
 * For `vi.waitFor`, whose own limit of one second is too short for windows that have to open, load
 * or close.
 */
const until = { timeout: 60_000 }
let folder: string
let site: Server
let workbench: Workbench
let main: Page

/** Asks the main process from a page, as the screens do. */
const ask = <N extends RequestName>(page: Page, channel: N, payload?: RequestPayload<N>) =>
  page.evaluate(([channel, payload]) => window.desktop.request(channel, payload), [
    channel,
    payload,
  ] as const) as Promise<RequestReply<N>>
/**
 * Brings no reply, so a test that needs the effect polls for it afterwards.
 */
const tell = (page: Page, channel: MainMessageName, payload?: unknown) =>
  page.evaluate(([channel, payload]) => window.desktop.send(channel, payload), [channel, payload] as const)
/**
 * Gives the payloads of one channel in the order they came. The function runs inside the page and
 * cannot see variables of the test, so the channel is handed over as an argument.
 */
const heard = (page: Page, channel: PageMessageName) =>
  page.evaluate(
    (wanted) => window.heard.filter(({ channel }) => channel === wanted).map(({ payload }) => payload),
    channel,
  )

/** Every application page keeps what the main process tells it. */
async function listenFromTheStart({ application }: Workbench) {
  // An init script runs in every document that the context loads from now on, before the page's
  // own scripts. Windows opened later are therefore covered without further calls.
  await application.context().addInitScript(() =>
    addEventListener('DOMContentLoaded', () => {
      // Each document starts with an empty list, so a reload forgets what was heard before. Exact
      // comparisons such as `toEqual([true, false])` count from the last load of that page.
      window.heard = []
      const channels = [
        'second-instance',
        'send-data',
        'new-window-message',
        'new-window-loaded',
        'close-yun-win',
        'w-max',
      ]
      // Pages of outside sites have no `window.desktop`; without the `?.` the script would throw
      // there.
      for (const channel of [...channels, 'is-yun-login'])
        window.desktop?.listen(channel, (payload) => window.heard.push({ channel, payload }))
    }),
  )
}

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'shell-'))
  site = createServer(({ url }, response) => {
    // The path alone decides: anything ending in `.pdf` is served as a PDF, every other address
    // gets a page titled "outside", even `/x.js`.
    const isPdf = url?.endsWith('.pdf')
    response.setHeader('content-type', isPdf ? 'application/pdf' : 'text/html')
    response.end(isPdf ? '%PDF-1.7' : '<title>outside</title>')
  })
  // Port 0 lets the system pick a free one. The address is known only once the server listens, and
  // the settings below need it.
  await new Promise<void>((resolve) => site.listen(0, '127.0.0.1', resolve))
  // The built-in server is given the port that `site` already holds, so that starting it later has
  // to fail. The marker names a path that nobody creates, which makes this an ordinary computer
  // and not a cloud PC.
  workbench = await openWorkbench({
    settings: {
      BuiltInServerPort: (site.address() as AddressInfo).port,
      cloudPc: { marker: join(folder, 'none'), drive: folder },
    },
  })
  // Has to come before the main page loads, or its first messages would be missed.
  await listenFromTheStart(workbench)
  await workbench.application.evaluate(({ dialog, Tray }) => {
    // The tray object cannot be asked for from outside. When the application sets the tooltip,
    // `this` is the tray, which needs a `function` here, as an arrow would not receive it.
    Tray.prototype.setToolTip = function () {
      globalThis.tray = this
    }
    // A real error box would wait for somebody to close it. Its text is kept instead, for the test
    // that provokes one.
    globalThis.errorBoxes = []
    dialog.showErrorBox = (title, content) => void globalThis.errorBoxes.push(`${title}: ${content}`)
  })
})
/**
 * A function, since the port does not exist yet when the module is read.
 */
const outside = () => `http://127.0.0.1:${(site.address() as AddressInfo).port}`

afterAll(async () => {
  // The application goes first, as its settings point to both the server's port and the folder.
  await workbench.close()
  site.close()
  await rm(folder, { recursive: true, force: true })
})

test('the splash waits until the workbench stands', async () => {
  const splash = await workbench.window('/loader.html')
  // At this moment the splash has to be the only window; the main one may appear only after it.
  expect(workbench.application.windows()).toHaveLength(1)
  await splash.getByText('正在准备资源中...').waitFor()
  // Kept for all the tests below, which is why this test has to run first.
  main = await workbench.mainWindow()
  await vi.waitFor(() => expect(splash.isClosed()).toBe(true), until)
  // The handle stands for the native window in the main process. What is evaluated on it runs
  // there and can use Electron's methods, which the page cannot.
  const window = await workbench.application.browserWindow(main)
  expect(await window.evaluate((window) => [window.isVisible(), window.getContentSize()])).toEqual([true, [1700, 960]])
})

const isVisible = async () => {
  const window = await workbench.application.browserWindow(main)
  return window.evaluate((window) => window.isVisible())
}

test('a second start hands its link over and ends, and the workbench comes back', async () => {
  // Hidden first, so that being visible at the end proves that the second start brought the window
  // back.
  await ask(main, 'window-hide')
  const link = 'lxu://open?path=/HMYGamePC&receiverId=12'
  expect(await workbench.startAgain(link)).toBe(0)
  // `flat` opens payloads that are lists, so the link is found wherever it stands among the
  // arguments.
  await vi.waitFor(async () => expect((await heard(main, 'second-instance')).flat()).toContain(link), until)
  await expect.poll(isVisible).toBe(true)
  // Nobody has signed in: it leads to no screen, a rented computer's neither.
  await main.getByText('您还没有登录，请先登录').waitFor()
  expect(main.url()).not.toContain('HMYGamePC')
})

test('the workbench hides in the tray and comes back', async () => {
  await ask(main, 'window-hide')
  expect(await isVisible()).toBe(false)
  // The tray icon lies outside every page, so its event is emitted by hand. Listeners run within
  // `emit`, which is why visibility can be checked right after it without polling.
  await workbench.application.evaluate(() => void globalThis.tray.emit('click'))
  expect(await isVisible()).toBe(true)
  await workbench.application.evaluate(() => void globalThis.tray.emit('click'))
  expect(await isVisible()).toBe(false)
  await ask(main, 'window-show')
  expect(await isVisible()).toBe(true)
})

test('what pages store is written down all the while', async () => {
  // The promise settles when the application next calls `flushStorageData`. The test does nothing
  // to cause that call, so it passes only if the application makes it by itself. The replacement
  // stays for the rest of the run.
  const written = workbench.application.evaluate(
    ({ session }) => new Promise((resolve) => (session.defaultSession.flushStorageData = () => resolve('written'))),
  )
  expect(await written).toBe('written')
})

test('the title bar of a page maximises its window and restores it', async () => {
  // One channel serves both directions: the first request maximises and answers true, the second
  // restores and answers false. The page hears the same two values through `w-max`.
  expect(await ask(main, 'window-max')).toEqual({ status: true })
  expect(await ask(main, 'window-max')).toEqual({ status: false })
  await vi.waitFor(async () => expect(await heard(main, 'w-max')).toEqual([true, false]), until)
})

test('a child window gets its start data, and is brought back when it is asked for again', async () => {
  const request = { url: '/win_window/library?child=1', sendData: { from: 'audit' }, params: '{"picture":1}' }
  await ask(main, 'open-new-win', request)
  const child = await workbench.window('child=1')
  await vi.waitFor(async () => expect(await heard(child, 'send-data')).toEqual([{ from: 'audit' }]), until)
  // Counted after the child stands, so that the comparison below shows that asking again added no
  // window.
  const { length } = workbench.application.windows()
  // The address is the same and only `params` differ. The existing window takes the new ones as a
  // further message, after those it was opened with.
  await ask(main, 'open-new-win', { ...request, params: 'again' })
  await vi.waitFor(async () => {
    expect(await heard(child, 'new-window-message')).toEqual([request.params, 'again'])
    expect((await heard(main, 'new-window-loaded')).at(-1)).toBeUndefined()
  }, until)
  expect(workbench.application.windows()).toHaveLength(length)

  await tell(main, 'close-all-child-window')
  await vi.waitFor(() => expect(child.isClosed()).toBe(true), until)
})

test('the menu acts on the focused window, and tells what runs here', async () => {
  await ask(main, 'open-new-win', { url: '/win_window/library?child=2' })
  const child = await workbench.window('child=2')
  // The start data shows that the page is up. A title set earlier might be replaced by the first
  // load and not by F5.
  await vi.waitFor(async () => expect(await heard(child, 'send-data')).toHaveLength(1), until)
  // Serves as a mark: it disappears only when the document is loaded anew.
  await child.evaluate(() => void (document.title = 'old'))
  await child.keyboard.press('F5')
  await child.waitForFunction(() => document.title !== 'old')
  for (const keys of ['Control+F12', 'ControlOrMeta+Shift+I']) {
    const window = await workbench.application.browserWindow(child)
    // Not awaited here, because it settles only once the key is pressed. Replacing `openDevTools`
    // shows that the shortcut arrived without opening the tools.
    const opened = window.evaluate(
      ({ webContents }) => new Promise((resolve) => (webContents.openDevTools = () => resolve('opened'))),
    )
    await child.keyboard.press(keys)
    expect(await opened).toBe('opened')
  }
  // Throws until the window is gone, so `waitFor` presses the keys again every 500 ms.
  const close = async () => {
    // The window may go before the keys are up again, and hears none until it is loaded anew.
    await child.keyboard.press('ControlOrMeta+F4').catch(() => {})
    expect(child.isClosed()).toBe(true)
  }
  await vi.waitFor(close, { ...until, interval: 500 })
  expect(main.isClosed()).toBe(false)

  const countWindows = () => workbench.application.evaluate(({ BrowserWindow }) => BrowserWindow.getAllWindows().length)
  // The menu acts on the focused window, so the child has to be gone from the main process as well
  // before the menu item is clicked.
  await expect.poll(countWindows).toBe(1)
  // The native menu is out of Playwright's reach, so the first item of the last menu is clicked
  // from within the main process.
  await workbench.application.evaluate(({ Menu }) =>
    Menu.getApplicationMenu()?.items.at(-1)?.submenu?.items[0]?.click(),
  )
  const about = main.getByRole('dialog', { name: '关于' })
  expect(await about.innerText()).toMatch(/版本信息：2\.4\.6\n引擎版本：\d.+\n当前系统：\w+ \w+ .+/)
  // Nothing waits for it.
  expect(await ask(main, 'IsUseSysTitle')).toBe(false)
  await about.getByRole('button', { name: '确定' }).click()
})

test('the cloud window closes once its page agrees', async () => {
  await ask(main, 'open-new-win', { url: '/HMYGame?cloud=1', yun: true })
  const cloud = await workbench.window('cloud=1')
  await vi.waitFor(async () => expect(await heard(cloud, 'send-data')).toHaveLength(1), until)
  // Tells whether a cloud window stands. The steps below follow it from true to false.
  expect(await ask(main, 'check-yun-win')).toBe(true)
  const window = await workbench.application.browserWindow(cloud)
  for (const full of [true, false]) {
    await tell(cloud, 'setFullScreen', full)
    await vi.waitFor(async () => expect(await window.evaluate((window) => window.isFullScreen())).toBe(full), until)
  }
  // This only asks the page. The window still stands afterwards, and goes when the page answers
  // with `close-yun-win-res`.
  await ask(main, 'close-yun-win')
  await vi.waitFor(async () => expect(await heard(cloud, 'close-yun-win')).toHaveLength(1), until)
  expect(await ask(main, 'check-yun-win')).toBe(true)
  await tell(cloud, 'close-yun-win-res')
  await vi.waitFor(async () => expect(await ask(main, 'check-yun-win')).toBe(false), until)
})

test('a child window comes back when its page crashes, and a cloud window makes way for the next', async () => {
  // Opens a window, crashes its page and gives back a function that counts the `new-window-loaded`
  // messages since just before the opening.
  const crash = async (url: string, yun?: boolean) => {
    const loaded = async () => (await heard(main, 'new-window-loaded')).length
    const before = await loaded()
    await ask(main, 'open-new-win', { url, yun })
    // It loads its page twice.
    await vi.waitFor(async () => expect(await loaded()).toBe(before + 2), until)
    const page = await workbench.window(url)
    // Crashing a page is a command of the DevTools protocol. It is not awaited, since a crashed
    // page may never answer.
    const session = await workbench.application.context().newCDPSession(page)
    void session.send('Page.crash').catch(() => {})
    return () => loaded().then((count) => count - before)
  }
  const loaded = await crash('/win_window/library?crash=1')
  // Two loads from the opening and one after the crash. If the main page had heard 4 before, it
  // stands at 6 when the page crashes and at 7 once it is back, which gives 3.
  await vi.waitFor(async () => expect(await loaded()).toBe(3), until)
  await crash('/HMYGame?crash=2', true)
  // A cloud window is not loaded again after a crash: it is gone, and the check turns false.
  await vi.waitFor(async () => expect(await ask(main, 'check-yun-win')).toBe(false), until)
  await tell(main, 'close-all-child-window')
})

test('a payment goes on at the provider, who gets no bridge, and its window closes itself at the end', async () => {
  await ask(main, 'open-win', { url: '/payment=1', IsPay: true, PayUrl: '/paid' })
  const payment = await workbench.window('payment=1')
  // Leaves the application's page for the outside server, which plays the payment provider.
  await payment.evaluate((address) => void (location.href = address), `${outside()}/pay`)
  await payment.waitForURL(/\/pay$/)
  expect(await payment.evaluate(() => typeof window.desktop)).toBe('undefined')
  // The relative address resolves on the provider's server. Its path is the `PayUrl` given at the
  // opening, and reaching it closes the window.
  await payment.evaluate(() => void (location.href = '/paid'))
  await vi.waitFor(() => expect(payment.isClosed()).toBe(true), until)
})

test('a site has a window without a bridge; other addresses are refused', async () => {
  await ask(main, 'open-new-win', { url: `${outside()}/office`, type: 'external' })
  const office = await workbench.window('/office')
  // The title shows that the site's own page has arrived. Without it, a missing bridge could also
  // be that of a blank page.
  await office.waitForFunction(() => document.title === 'outside' && !('desktop' in window))
  await expect(ask(main, 'open-new-win', { url: 'file:///etc/passwd', type: 'external' })).rejects.toThrow(
    'file:///etc',
  )
})

async function openSite(path: string) {
  await ask(main, 'open-new-win', { url: outside() + path, type: 'external' })
  const page = await workbench.window(path)
  // It loads its page twice.
  await page.waitForFunction(() => performance.getEntriesByType('navigation')[0]?.toJSON().type === 'reload')
  return page
}

/** Opens a site that would rather not lose what has been typed. Gives what the workbench asks then. */
async function openForm(path: string, leave: boolean) {
  const form = await openSite(path)
  await form.evaluate(() => addEventListener('beforeunload', (event) => event.preventDefault()))
  // Chromium heeds `beforeunload` only on pages the user has touched, so the form needs a real
  // click.
  await form.mouse.click(5, 5)
  const questions: string[] = []
  // Playwright dismisses dialogs by itself as long as nobody listens. With this listener every
  // dialog waits for an answer, so returning early really leaves the question open.
  form.on('dialog', (dialog) => {
    // The browser's own question is for the workbench to answer.
    if (dialog.type() === 'beforeunload') return
    questions.push(dialog.message())
    void (leave ? dialog.accept() : dialog.dismiss())
  })
  return { form, questions }
}

test('a site that asks before it is left goes when the user agrees', async () => {
  const kept = await openForm('/kept', false)
  const left = await openForm('/left', true)
  // Both forms are asked by this one call, and each exactly once; only the one that agrees closes.
  await tell(main, 'close-all-child-window')
  await vi.waitFor(() => expect(left.form.isClosed()).toBe(true), until)
  const question = expect.stringContaining('离开此网站？') as string
  await vi.waitFor(() => expect([kept.questions, left.questions]).toEqual([[question], [question]]), until)

  const { form } = kept
  // A navigation asks through a native box, whose answer is the index of the button. With 1 the
  // page stays, which the check at the start of the second round confirms; with 0 it goes on to
  // `/next`.
  for (const answer of [1, 0]) {
    expect(form.url()).toContain('/kept')
    await workbench.application.evaluate(
      ({ dialog }, answer) => void (dialog.showMessageBoxSync = () => answer),
      answer,
    )
    await form.evaluate(() => void (location.href = '/next'))
  }
  await form.waitForURL(/next/)
})

test('a PDF file of a site is shown, also in a further window', async () => {
  // The built-in viewer keeps the file's type on the document, so this tells a shown PDF from a
  // page or a download.
  const isShown = (page: Page) => expect.poll(() => page.evaluate(() => document.contentType)).toBe('application/pdf')
  const first = await openSite('/1.pdf')
  await isShown(first)
  // The test driver may never hear from a page again that has opened a window.
  first.evaluate(() => void open('/2.pdf')).catch(() => {})
  await isShown(await workbench.window('/2.pdf'))
  await tell(main, 'close-all-child-window')
})

test('application pages stay on the application', async () => {
  const address = main.url()
  await main.evaluate((site) => void (location.href = site), outside())
  // A refused navigation gives no signal to wait for, so it gets a moment in which it could have
  // happened.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(main.url()).toBe(address)
})

test('a script of others runs in no page, and would reach nothing that its screens do not need', async () => {
  // Tries five ways: scripts from another server, from a `data:` address and from a blob, then an
  // inline handler and an inline script.
  const ran = await main.evaluate(async (address) => {
    const sources = [`${address}/x.js`, 'data:text/javascript,ran=1', URL.createObjectURL(new Blob(['ran=1']))]
    const inline = document.createElement('div')
    inline.innerHTML = '<img src="x" onerror="ran=1">'
    document.body.append(inline, Object.assign(document.createElement('script'), { textContent: 'ran=1' }))
    const loaded = sources.map(
      (src) =>
        new Promise((done) => {
          // Settles either way, so a refused script yields false and does not hang the test.
          const [onload, onerror] = [() => done(true), () => done(false)]
          document.body.append(Object.assign(document.createElement('script'), { src, onload, onerror }))
        }),
    )
    // The last value covers all the ways that set `ran`, the two inline ones included, which
    // report nothing themselves.
    return [...(await Promise.all(loaded)), 'ran' in window]
  }, outside())
  expect(ran).toEqual([false, false, false, false])

  const file = { url: `${outside()}/x`, fileName: 'x' }
  // This request and the two after it all aim at the file `x` in the folder, which must not exist
  // at the end.
  expect(await ask(main, 'downloadAction', { ...file, targetPath: folder })).toMatchObject({ code: 400 })
  await ask(main, 'download-record', [{ ...file, targetPath: folder }])
  await tell(main, 'download', { url: file.url, directory: folder, filename: 'x' })
  await expect(ask(main, 'execute-nircmd', 'exec show calc.exe')).rejects.toThrow('只能激活窗口')
  await expect(ask(main, 'task-service', { authCookie: outside() })).rejects.toThrow('named no task service')
  const uses = ['camera', 'microphone', 'geolocation', 'clipboard-read']
  const states = main.evaluate(async (names) => {
    const asked = names.map((name) => navigator.permissions.query({ name: name as PermissionName }))
    return (await Promise.all(asked)).map(({ state }) => state)
  }, uses)
  // In the order of `uses`: only reading the clipboard is granted.
  expect(await states).toEqual(['denied', 'denied', 'denied', 'granted'])
  expect(existsSync(join(folder, 'x'))).toBe(false)
})

test('what fails or is not there is told, and the workbench lives on', async () => {
  await ask(main, 'statr-server')
  // The port is the one `site` has held since `beforeAll`. The comparison is exact, so no earlier
  // test may have raised an error box either.
  expect(await workbench.application.evaluate(() => globalThis.errorBoxes)).toEqual([
    '错误: 内置服务器端口已被占用，请检查。',
  ])
  // Has the form of an activation, so the complaint is about the tool and not about the kind of
  // command, as it is for `exec show`.
  await expect(ask(main, 'execute-nircmd', 'win activate process "none.exe"')).rejects.toThrow('nircmd.exe')
  await expect(ask(main, 'no-such-channel' as RequestName)).rejects.toThrow(
    "No handler registered for 'no-such-channel'",
  )
  await expect(ask(main, 'open-file', {} as { filePath: string })).rejects.toThrow('wrong payload')
  expect(await ask(main, 'get-screen-resolution')).toMatchObject({ scaleFactor: 1 })
  // What is kept must not show the text, yet has to lead back to exactly the same one, Chinese
  // characters included.
  const kept = await ask(main, 'protect-text', '密码')
  expect(kept).not.toContain('密码')
  expect(await ask(main, 'unprotect-text', kept)).toBe('密码')
})

test('an ordinary computer is told apart from a cloud PC', async () => {
  // The marker from the settings does not exist, so the answer is false, and it has come exactly
  // once since the page loaded.
  await vi.waitFor(async () => expect(await heard(main, 'is-yun-login')).toEqual([false]), until)
})

test('closing the main window ends all', async () => {
  await ask(main, 'open-new-win', { url: '/win_window/library?child=3' })
  const child = await workbench.window('child=3')
  // This form refuses to be left, and still must not keep the application alive.
  await openForm('/unsaved', false)
  // Waited for before the request, since the event could otherwise pass unnoticed. The request
  // itself may fail, as its page goes away before a reply.
  const ended = workbench.application.waitForEvent('close')
  await ask(main, 'window-close').catch(() => {})
  await ended
  expect(child.isClosed()).toBe(true)
})

test('on a cloud PC the page hears so at once, and the user data lies on the drive that is kept', async () => {
  const cloudPc = { marker: join(folder, 'HM-GameServer'), drive: join(folder, 'Z') }
  // The marker's existence is what makes this computer a cloud PC. `drive` is a folder here that
  // plays the drive where user data is kept.
  await mkdir(cloudPc.marker)
  await mkdir(cloudPc.drive)
  const start = ' --extraData account:lan,pwd:secret,lxuUid:7'
  const link = 'lxu://open?receiver=12&streaming#/HMYGamePC?b=2'
  const rented = await openWorkbench({ settings: { cloudPc }, args: ['started', start, link] })
  // Another start during the splash, without a link, takes none away.
  await rented.startAgain()
  await listenFromTheStart(rented)
  const page = await rented.mainWindow()
  await vi.waitFor(async () => expect(await heard(page, 'is-yun-login')).toEqual([true]), until)
  // A link hands over its parameters, and neither a route nor the rights of a streaming window.
  expect(page.url()).toMatch(/\?t=\d+&receiver=12&streaming#\/(?!HMY)/)
  // The arguments come back unchanged and in order, leading space included, although another start
  // without any came in between.
  expect(await ask(page, 'startup-params')).toEqual(['started', start, link])
  expect(existsSync(join(cloudPc.drive, 'lanxu', 'userData'))).toBe(true)
  await rented.close()
})
