/*
 * Checks how page addresses are built and how the scheme's handler answers them. The mocked
 * protocol keeps the handler that servePages registers, and the tests call it directly. The mocked
 * fetch replies with the address it was given, so a response's text tells where the page was
 * sought.
 */
import { expect, test, vi } from 'vitest'
import { mainPage, screenPage, servePages, streamingPage } from './pages'

const serve = vi.hoisted(() => ({ answer: (_request: { url: string }): unknown => undefined }))
vi.mock('electron', () => ({
  net: { fetch: async (address: string) => new Response(address) },
  protocol: { handle: (_scheme: string, answer: typeof serve.answer) => (serve.answer = answer) },
}))

// Parameters count only between the first "?" and "#", and only in an argument with the link
// scheme. So "?b=2" behind "#" is dropped, and "--name=what?" adds nothing.
test.each([
  [undefined, ''],
  ['lxu://open?path=/chat/message&receiverId=12', '&path=/chat/message&receiverId=12'],
  ['lxu://open', ''],
  ['lxu://open?a=1&streaming#/HMYGamePC?b=2', '&a=1&streaming'],
  ['lxu://open#/HMYGamePC?b=2', ''],
  ['--name=what?', ''],
])('a start with the last argument %o adds %o to the main page', (argument, added) => {
  // The start is in whole seconds times 1000, hence ten digits and three zeros.
  expect(mainPage(argument)).toMatch(/^app:\/\/workbench\/index\.html\?t=\d{10}000(&|$)/)
  expect(mainPage(argument)).toBe(mainPage() + added)
  expect(screenPage('/home')).toBe(`${mainPage()}#/home`)
})

const folder = '/application/dist'
const streamingHosts = ['https://stream.example', 'https://crypto.example']
const served = async (url: string) => (await serve.answer({ url })) as Response

test('pages come from their folder, and nothing beside it does', async () => {
  servePages({ folder, streamingHosts })
  expect(await (await served('app://workbench/index.html?t=1')).text()).toBe('file:///application/dist/index.html')
  // "%2F" survives URL parsing and is decoded to "/" only afterwards, so the first path becomes
  // /application/package.json, outside the folder. The second has the wrong host.
  for (const url of ['app://workbench/..%2Fpackage.json', 'app://elsewhere/index.html'])
    expect(await served(url)).toMatchObject({ status: 404 })
})

test('a development server gives all but the static pages', async () => {
  servePages({ folder, streamingHosts, developmentServer: 'http://127.0.0.1:5173/' })
  const from = async (url: string) => (await served(url)).text()
  expect(await from('app://workbench/app/main.ts?t=1')).toBe('http://127.0.0.1:5173/app/main.ts?t=1')
  expect(await from('app://workbench/static/loader.html')).toMatch(/^file:/)
})

test("only a streaming window lets the provider's scripts in, with their styles and fonts", async () => {
  servePages({ folder, streamingHosts })
  const sources = async (url: string) => {
    const policy = (await served(url)).headers.get('content-security-policy') ?? ''
    // "[^;]+" keeps the match within one directive, so hosts added to another kind don't count.
    return ['script', 'style', 'font'].filter((kind) =>
      new RegExp(`${kind}-src [^;]+ ${streamingHosts.join(' ')}`).test(policy),
    )
  }
  // A link's parameters follow `t=`, whereas a streaming address begins with `?streaming&`. A link
  // therefore can't gain the wider policy by naming that parameter.
  for (const address of [screenPage('/home'), mainPage('lxu://open?streaming&streaming=1')])
    expect(await sources(address)).toEqual([])
  expect(await sources(streamingPage('/HMYGame'))).toEqual(['script', 'style', 'font'])
})
