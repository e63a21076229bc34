/*
 * Checks how the main process looks for a cloud PC's marker, tells the page the outcome and moves
 * the user data to the drive. Electron and the channels are replaced by a shared state that
 * records paths, answers and messages. Timers are faked, while marker and drive are real paths in
 * a temporary folder made anew for each test.
 */
import { existsSync, mkdirSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { BrowserWindow } from 'electron'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { keepUserData, watchForCloudPc } from './cloudPc'

const state = vi.hoisted(() => ({ userData: 'own', answers: new Map<string, () => unknown>(), told: [] as unknown[] }))
vi.mock('electron', () => ({
  app: { getPath: () => state.userData, setPath: (_name: string, path: string) => (state.userData = path) },
}))
vi.mock('./channels', () => ({
  answer: (channel: string, reply: () => unknown) => state.answers.set(channel, reply),
  tell: (_page: unknown, channel: string, payload: unknown) => state.told.push([channel, payload]),
}))

let places: { marker: string; drive: string }
let load = () => {}
/**
 * Keeps the listener that watchForCloudPc registers, so a test can play the loading of the page by
 * calling load.
 */
const page = { on: (_event: string, listener: () => void) => (load = listener) }
const window = { webContents: page } as unknown as BrowserWindow

beforeEach(() => {
  vi.useFakeTimers()
  const folder = mkdtempSync(join(tmpdir(), 'cloud-pc-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  // Only the paths are set; neither exists until a test creates it.
  places = { marker: join(folder, 'marker'), drive: join(folder, 'drive') }
  Object.assign(state, { userData: 'own', told: [] })
})

test('without the marker the page hears so after five tries, once', () => {
  watchForCloudPc(window, places)
  load()
  // A second load during the search must neither restart it nor double the message.
  load()
  vi.advanceTimersByTime(3999)
  expect(state.told).toEqual([])
  // Until the outcome is known the startup parameters are empty; afterwards they are the real
  // arguments.
  expect(state.answers.get('startup-params')!()).toEqual([])
  // The first try comes with the load and the others a second apart, so the fifth falls at 4000
  // ms.
  vi.advanceTimersByTime(1)
  load()
  vi.advanceTimersByTime(10_000)
  expect(state.told).toEqual([['is-yun-login', false]])
  expect(state.answers.get('startup-params')!()).toEqual(process.argv.slice(2))
})

test('a marker that appears late is found, and the user data moves to the drive', () => {
  watchForCloudPc(window, places)
  load()
  // Created after the load, so only the try one second later can find it.
  mkdirSync(places.marker)
  mkdirSync(places.drive)
  vi.advanceTimersByTime(1000)
  expect(state.told).toEqual([['is-yun-login', true]])
  expect(state.userData).toBe(join(places.drive, 'lanxu', 'userData'))
  expect(existsSync(state.userData)).toBe(true)
})

test('without the drive the user data stays', () => {
  // The marker alone is not enough: with no drive to move to, the path stays as it was.
  mkdirSync(places.marker)
  keepUserData(places)
  expect(state.userData).toBe('own')
})
