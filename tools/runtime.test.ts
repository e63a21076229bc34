/*
 * Plays Electron with short Node scripts, so that `untilWindow` meets real processes, pipes and
 * exit codes without a fetched runtime.
 */
import { spawn } from 'node:child_process'
import { expect, test } from 'vitest'
import { untilWindow } from './runtime.mjs'

/** As Electron words it. */
const fatal = '[7:0101/0:FATAL:host.cc(163)] The sandbox is not configured correctly.'

// The first script ends with code 1 and still counts as started: its line settles the promise
// before the process closes.
test.each([
  ['shows its first window', `console.log('window-created'); process.exitCode = 1`, /^undefined$/],
  ['hands over to one that runs', '', /^undefined$/],
  ['says why it ends', `console.error('[7:ERROR:bus.cc(1)] No bus\\n${fatal}\\n'); process.abort()`, /^The sandbox is/],
  ['lacks a library', `console.error('libgtk-3.so.0: cannot open'); process.exitCode = 127`, /^libgtk-3/],
  ['just ends', `process.exitCode = 133`, '133'],
])('a runtime that %s', async (_, script, reason) => {
  const runtime = spawn(process.execPath, ['--eval', script], { stdio: 'pipe' })
  // `String` turns the undefined of a good start into text that the first two patterns can match.
  expect(String(await untilWindow(runtime))).toMatch(reason)
})

test('a runtime that something has removed', async () => {
  expect(await untilWindow(spawn('./no-such-program', { stdio: 'pipe' }))).toContain('ENOENT')
})
