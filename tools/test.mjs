import { spawnSync } from 'node:child_process'
import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { check } from './check.mjs'

/** Runs the tests of the named projects; their numbers close the output. */
function vitest(projects) {
  const report = '.local/tests.json'
  mkdirSync('.local', { recursive: true })
  rmSync(report, { force: true })
  const args = ['--no', 'vitest', '--', 'run', '--reporter=default', '--reporter=json', `--outputFile.json=${report}`]
  const { status } = spawnSync('npx', [...args, ...projects.flatMap((name) => ['--project', name])], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'))
  return { status, numPassedTests, numFailedTests }
}

const quick = process.argv.includes('--quick')
const failed = check()
const tests = vitest(quick ? ['unit'] : ['unit', 'roads'])
if (failed.length) console.log(`Not in order: ${failed.join(', ')}`)
console.log(`${tests.numPassedTests} passed, ${tests.numFailedTests} failed`)
process.exitCode = failed.length || tests.status ? 1 : 0
