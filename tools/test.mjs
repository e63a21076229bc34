/*
 * Prepares the packages, then runs either the benchmarks (`--bench`) or the checks and tests, and
 * turns the outcome into the exit code. Vitest runs as a child process and leaves its results in a
 * file under `.local`, which is read back here. `--quick` leaves out the browser, the build and
 * the road tests.
 */
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { basename } from 'node:path'
import { stripVTControlCharacters } from 'node:util'
import { buildIfChanged, giveUp, install, say } from './setup.mjs'

const runner = ['node_modules/vitest/vitest.mjs', 'run']

/** Runs tests and gives what became of each file. */
function run(...names) {
  const report = '.local/tests.json'
  // Otherwise an earlier report would pass for this run's if Vitest ended before writing one.
  rmSync(report, { force: true })
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
  spawnSync(process.execPath, [...runner, ...reporters, ...names], { stdio: 'inherit' })
  if (!existsSync(report)) giveUp('The tests did not run: see what is printed above.')
  return JSON.parse(readFileSync(report, 'utf8')).testResults
}

/** What went wrong first in a file, on one line. */
function firstFault({ name, message, assertionResults }) {
  const test = assertionResults.find(({ status }) => status === 'failed')
  // Keeps what stands before the stack trace, whose lines begin with blanks and "at".
  const [said] = stripVTControlCharacters(test?.failureMessages[0] ?? message).split(/\n +at /)
  return `${basename(name)}, "${test?.title ?? 'before its tests'}": ${said.replace(/\s+/g, ' ').slice(0, 300).trim()}`
}

/** Runs the tests of the named projects; their numbers close the output. */
function test(projects) {
  const files = run(...projects.flatMap((name) => ['--project', name]))
  // A road that fails is walked once more from its start, by itself: many at once can take a machine's breath away.
  const again = files.filter(({ name, status }) => status === 'failed' && name.includes('/e2e/'))
  if (again.length) {
    const names = again.map(({ name }) => name)
    say(`Once more, one by one: ${names.map((name) => basename(name)).join(', ')}`)
    const second = run('--project', 'roads', '--no-file-parallelism', ...names)
    // The second results take the place of the first, so that no repeated file is counted twice.
    files.splice(0, files.length, ...files.filter((file) => !again.includes(file)), ...second)
  }
  // Taken after the second try: a road that passed then is missing here and is told as unsteady,
  // with the fault of its first run.
  const failed = files.filter(({ status }) => status === 'failed').map(({ name }) => name)
  const count = (status) => files.flatMap((file) => file.assertionResults).filter((one) => one.status === status).length
  return {
    failed: !files.length || failed.length > 0,
    unsteady: again.filter(({ name }) => !failed.includes(name)).map(firstFault),
    // A road may fail before its first test.
    summary: `${count('passed')} passed, ${count('failed') || failed.length} failed`,
  }
}

function bench() {
  const file = '.local/figures.jsonl'
  rmSync(file, { force: true })
  const { status } = spawnSync(process.execPath, [...runner, '--project', 'bench'], { stdio: 'inherit' })
  const figures = existsSync(file) ? readFileSync(file, 'utf8').trim().split('\n').map(JSON.parse) : []
  for (const { what, value, unit, limit } of figures) {
    const mark = value > limit ? '\x1b[31m✗ over\x1b[0m' : '\x1b[32m✓\x1b[0m'
    // Three significant digits: 1234.5 is shown as 1230.
    console.log(`${mark} ${what}: ${Number(value.toPrecision(3))} ${unit} (limit ${limit})`)
  }
  // A figure over its limit is only marked above; the exit code is Vitest's own, or 1 where a
  // signal left it none.
  return status ?? 1
}

const wanted = process.argv[2]
const quick = wanted === '--quick'
install()
if (!quick) {
  // Imported only after `install`, as a static import would be loaded before the packages are
  // there.
  const { provideBrowser } = await import('./browser.mjs')
  const missing = await provideBrowser(say)
  if (missing) giveUp(missing)
  buildIfChanged()
}

if (wanted === '--bench') {
  process.exitCode = bench()
} else {
  const { check } = await import('./check.mjs')
  const wrong = check()
  const tests = test(quick ? ['unit'] : ['unit', 'roads'])
  if (wrong.length) console.log(`Not in order: ${wrong.join(', ')}`)
  if (tests.unsteady.length) console.log(`Passed only at the second try: ${tests.unsteady.join('; ')}`)
  console.log(tests.summary)
  // An unsteady road doesn't fail the command, but anything that `check` names does, even if all
  // tests pass.
  process.exitCode = wrong.length || tests.failed ? 1 : 0
}
