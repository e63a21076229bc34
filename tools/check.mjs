/*
 * Runs the static checks one after another, each as a Node.js process from node_modules that
 * prints straight to this terminal. One that fails doesn't keep the next from running, and an
 * empty list means that all passed.
 */
import { spawnSync } from 'node:child_process'
import { existsSync, mkdirSync } from 'node:fs'

/** What can be said of the code without running it. */
const checks = {
  format: [
    'prettier/bin/prettier.cjs',
    '--check',
    '--cache',
    '--cache-location=.local/prettier',
    '--log-level=warn',
    '.',
  ],
  lint: ['oxlint/bin/oxlint', '--type-aware', '--quiet'],
  imports: [
    'dependency-cruiser/bin/dependency-cruise.mjs',
    '--no-progress',
    ...['contract', 'main', 'preload', 'renderer', 'standin'].filter((folder) => existsSync(folder)),
  ],
  types: ['vue-tsc/bin/vue-tsc.js', '--noEmit', '--incremental', '--tsBuildInfoFile', '.local/types.tsbuildinfo'],
}

/** Gives the names of the checks that failed. */
export function check() {
  mkdirSync('.local', { recursive: true })
  return Object.entries(checks)
    .filter(([name, [program, ...args]]) => {
      console.log(`Checking ${name}`)
      // The status is null when a signal ended the program, and that counts as failed, too.
      return spawnSync(process.execPath, [`node_modules/${program}`, ...args], { stdio: 'inherit' }).status !== 0
    })
    .map(([name]) => name)
}
