/*
 * Checks who may speak to the main process and with what. Electron is replaced by a stand that
 * files every registered listener under its channel, and the tests call these listeners directly
 * with made-up events. The map and the window list last for the whole file, and a later
 * registration on a channel replaces the earlier one.
 */
import { EventEmitter } from 'node:events'
import { beforeEach, expect, test, vi } from 'vitest'
import type { EndpointRecord } from '#contract/endpoints'
import { answer, giveEndpoints, hear, tellAll } from './channels'

type Listener = (event: unknown, payload?: unknown) => unknown
/**
 * vi.mock is lifted above the imports, so what its factory uses has to be hoisted with it.
 */
const listeners = vi.hoisted(() => new Map<string, Listener>())
const keep = vi.hoisted(() => (channel: string, listener: Listener) => void listeners.set(channel, listener))
const windows = vi.hoisted((): object[] => [])
vi.mock('electron', () => ({
  app: { on: keep },
  ipcMain: { handle: keep, on: keep },
  BrowserWindow: { getAllWindows: () => windows },
}))

/**
 * A top frame of the application; query and hash do not count against it.
 */
const page = { senderFrame: { url: 'app://workbench/index.html?t=1#/home', parent: null } }
/**
 * Refusals of a request are thrown right here, not as a rejected promise, so toThrow can catch
 * them.
 */
const ask = (channel: string, event: unknown, payload?: unknown) => listeners.get(channel)!(event, payload)
const log = vi.spyOn(console, 'error').mockImplementation(() => {})
// Clears the counted calls but keeps the console silent.
beforeEach(() => void log.mockClear())

test('an application page is answered; unknown fields are left out', () => {
  const seen: unknown[] = []
  answer('open-errorbox', (payload) => void seen.push(payload))
  ask('open-errorbox', page, { title: 'a', message: 'b', more: 1 })
  expect(seen).toEqual([{ title: 'a', message: 'b' }])
  expect(log).not.toHaveBeenCalled()
})

test('lists that the launch service leaves out of an update are empty', () => {
  const seen: unknown[] = []
  answer('hJ-download', (payload) => void seen.push(payload))
  ask('hJ-download', page, { path: 'client' })
  expect(seen).toEqual([{ path: 'client', update_list: [], to_delete_paks: [] }])
})

test.each([
  ['a foreign site', { url: 'https://example.com/index.html', parent: null }],
  ['a look-alike of the origin', { url: 'app://workbench.example.com/', parent: null }],
  ['a frame in an application page', { url: page.senderFrame.url, parent: {} }],
  ['a page that has gone', null],
])('%s is refused', (_who, senderFrame) => {
  const reached = vi.fn<() => void>()
  answer('window-close', reached)
  hear('close-all-child-window', reached)
  // A request is refused with an error, a message without one. Both are logged, hence two calls.
  expect(() => ask('window-close', { senderFrame })).toThrow('"window-close" is not for')
  ask('close-all-child-window', { senderFrame })
  expect(reached).not.toHaveBeenCalled()
  expect(log).toHaveBeenCalledTimes(2)
})

test('a page that is still arriving gets the endpoints when its window goes to the application, and no site does', () => {
  const endpoints = { version: '2.4.6' } as EndpointRecord
  const sender = new EventEmitter()
  giveEndpoints(endpoints)
  // Stands for Electron announcing new web contents, from which moment their navigations are
  // followed.
  listeners.get('web-contents-created')!({}, sender)
  const given = (url: string, parent: object | null = null) => {
    sender.emit('did-start-navigation', { url, isMainFrame: true })
    // A frame inside the page goes to the application's address. It must not count as the window's
    // destination, or the payment site below would be given the endpoints.
    sender.emit('did-start-navigation', { url: page.senderFrame.url, isMainFrame: false })
    // The empty address is that of a page still arriving, so the noted destination decides. The
    // answer is read from returnValue, as the question is synchronous.
    const event = { sender, senderFrame: { url: '', parent }, returnValue: undefined }
    ask('endpoints', event)
    return event.returnValue
  }
  expect(given(page.senderFrame.url)).toBe(endpoints)
  expect(given(page.senderFrame.url, {})).toBeNull()
  expect(given('https://pay.example/order')).toBeNull()
})

test('a wrong payload is refused with the reason', () => {
  const reached = vi.fn<() => void>()
  answer('open-file', reached)
  hear('setFullScreen', reached)
  // The first line of the error names the channel, the second the reason.
  expect(() => ask('open-file', page, { filePath: 3 })).toThrow(/"open-file".*\n.*Expected string but received 3/)
  ask('setFullScreen', page, 'yes')
  expect(reached).not.toHaveBeenCalled()
})

test('all windows of the application hear what is told to all, and no site', () => {
  const heard: string[] = []
  // Each window notes its own address when something is sent to it, so two entries mean that both
  // application pages heard it.
  for (const url of [page.senderFrame.url, 'app://workbench/index.html#/win_window/library', 'https://example.com/'])
    windows.push({ webContents: { getURL: () => url, isDestroyed: () => false, send: () => heard.push(url) } })
  tellAll('add-attachment')
  expect(heard).toHaveLength(2)
  expect(heard).not.toContain('https://example.com/')
})
