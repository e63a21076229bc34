/*
 * Runs the three confinements of navigation against bare event emitters and records what each lets
 * through. An address counts as allowed when its event's preventDefault was not called. Addresses
 * handed to the browser are collected in one array, which is emptied before each test.
 */
import { EventEmitter } from 'node:events'
import type { WebContents } from 'electron'
import { beforeEach, expect, test, vi } from 'vitest'
import { goOnToSites, roamSites, stayInside } from './navigation'

/**
 * Mock factories are moved above the imports, so what they use must be hoisted as well.
 */
const opened = vi.hoisted((): string[] => [])
vi.mock('electron', () => ({ shell: { openExternal: async (url: string) => opened.push(url) } }))
vi.mock('./leaving')
vi.spyOn(console, 'error').mockImplementation(() => {})
// Emptied in place, because the mocked shell keeps pushing to this same array.
beforeEach(() => void opened.splice(0))

const own = 'app://workbench/index.html#/home'
const site = 'https://pay.example/order'
const file = 'file:///etc/passwd'

test.each([
  ['an application page', stayInside, { goes: [own], opens: [], browser: [site] }],
  ['a payment', goOnToSites, { goes: [own, site], opens: [], browser: [site] }],
  ['a site', roamSites, { goes: [site], opens: [site], browser: [] }],
])('%s goes and opens only where it may', (_who, confine, { goes, opens, browser }) => {
  // Allows everything until confine replaces it, so a missing handler would fail the test.
  let open = (_window: { url: string }) => ({ action: 'allow' })
  const page = Object.assign(new EventEmitter(), { setWindowOpenHandler: (handler: typeof open) => (open = handler) })
  confine(page as unknown as WebContents)
  const all = [own, site, file]
  const mayGo = (url: string) => {
    const preventDefault = vi.fn<() => void>()
    page.emit('will-navigate', { url, preventDefault })
    return preventDefault.mock.calls.length === 0
  }
  expect(all.filter(mayGo)).toEqual(goes)
  expect(all.filter((url) => open({ url }).action === 'allow')).toEqual(opens)
  // Only the window requests just above fill this list; refused navigations add nothing to it.
  expect(opened).toEqual(browser)
})

test('an embedded view shows sites only, with no access of its own', () => {
  const handle = () => Object.assign(new EventEmitter(), { setWindowOpenHandler: () => {} })
  const [page, view] = [handle(), handle()]
  stayInside(page as unknown as WebContents)
  page.emit('did-attach-webview', {}, view)
  // The last one is a view without a `src`, which stayInside treats as an empty address and
  // refuses.
  const all = [own, site, file, undefined]
  const allowed = (ask: (event: { preventDefault: () => void; url?: string }) => void) =>
    all.filter((url) => {
      const preventDefault = vi.fn<() => void>()
      ask({ preventDefault, url })
      return preventDefault.mock.calls.length === 0
    })
  // All four attachments share this object, which is changed in place: the preload script is
  // deleted and Node access switched off.
  const access = { preload: '/x.js', nodeIntegration: true }
  expect(allowed((event) => page.emit('will-attach-webview', event, access, { src: event.url }))).toEqual([site])
  expect(allowed((event) => view.emit('will-navigate', { ...event, url: event.url ?? '' }))).toEqual([site])
  expect(access).toEqual({ nodeIntegration: false })
})
