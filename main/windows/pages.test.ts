import { expect, test, vi } from 'vitest'
import { mainPage, screenPage, servePages } from './pages'

const serve = vi.hoisted(() => ({ answer: (_request: { url: string }): unknown => undefined }))
vi.mock('electron', () => ({
  net: { fetch: (address: string) => address },
  protocol: { handle: (_scheme: string, answer: typeof serve.answer) => (serve.answer = answer) },
}))

test.each([
  [undefined, ''],
  ['lxu://open?path=/chat/message&receiverId=12', '&path=/chat/message&receiverId=12'],
  ['lxu://open', ''],
  ['--name=what?', ''],
])('a start with the last argument %o adds %o to the main page', (argument, added) => {
  expect(mainPage(argument)).toMatch(/^app:\/\/workbench\/index\.html\?t=\d{10}000(&|$)/)
  expect(mainPage(argument)).toBe(mainPage() + added)
  expect(screenPage('/home')).toBe(`${mainPage()}#/home`)
})

test('pages come from their folder, and nothing beside it does', () => {
  servePages('/application/dist')
  const served = (url: string) => serve.answer({ url })
  expect(served('app://workbench/index.html?t=1')).toBe('file:///application/dist/index.html')
  for (const url of ['app://workbench/..%2Fpackage.json', 'app://elsewhere/index.html'])
    expect(served(url)).toMatchObject({ status: 404 })
})

test('a development server gives all but the static pages', () => {
  servePages('/application/dist', 'http://127.0.0.1:5173/')
  expect(serve.answer({ url: 'app://workbench/app/main.ts?t=1' })).toBe('http://127.0.0.1:5173/app/main.ts?t=1')
  expect(serve.answer({ url: 'app://workbench/static/loader.html' })).toMatch(/^file:/)
})
