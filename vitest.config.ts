import { availableParallelism, tmpdir } from 'node:os'
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url))
// The companion client can't be installed where a path has blanks or Chinese letters, such as those of a user's name.
const temporary = /[\s\u4e00-\u9fff]/.test(tmpdir()) ? (process.env.PUBLIC ?? '/tmp') : tmpdir()
const env = {
  // Without it, an import of `electron` in plain Node fetches the runtime.
  ELECTRON_OVERRIDE_DIST_PATH: here('standin/desktop/bin'),
  TMPDIR: temporary,
  TEMP: temporary,
  TMP: temporary,
}
// Newer versions of Node.js have a localStorage of their own, which would take the place of jsdom's.
const execArgv = process.allowedNodeEnvironmentFlags.has('--webstorage') ? ['--no-webstorage'] : []

/** `unit`: beside what they test, run in plain Node (or jsdom where the file says so). `roads`: through the running application. */
export default defineConfig({
  test: {
    projects: [
      {
        extends: './vite.config.ts',
        root: here('.'),
        resolve: { alias: { electron: here('standin/desktop/electron.ts') } },
        test: {
          name: 'unit',
          env,
          execArgv,
          include: ['{contract,main,preload,renderer,standin,tools}/**/*.test.ts'],
          // A busy machine is no fault.
          testTimeout: 300_000,
          hookTimeout: 300_000,
          expect: { poll: { timeout: 60_000 } },
          setupFiles: 'tools/waiting.ts',
        },
      },
      {
        root: here('.'),
        resolve: { alias: { '#contract': here('contract') } },
        test: {
          name: 'roads',
          env,
          include: ['e2e/**/*.test.ts'],
          // A busy machine is no fault: what goes wrong is told by the single step that waits in vain.
          testTimeout: 600_000,
          hookTimeout: 300_000,
          expect: { poll: { timeout: 60_000 } },
          // Each has a browser, services and a main process of its own: after the unit tests, and not too many at once.
          sequence: { groupOrder: 1 },
          maxWorkers: Math.min(4, availableParallelism()),
        },
      },
      {
        root: here('.'),
        resolve: { alias: { '#contract': here('contract') } },
        test: {
          name: 'bench',
          env,
          include: ['e2e/bench/*.bench.ts'],
          testTimeout: 300_000,
          hookTimeout: 60_000,
          fileParallelism: false,
        },
      },
    ],
  },
})
