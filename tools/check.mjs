import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'

const folders = ['contract', 'main', 'preload', 'renderer', 'standin'].filter((folder) => existsSync(folder))

/** What can be said of the code without running it. `npm run check` does this and the unit tests. */
const checks = {
  style: ['prettier', '--check', '--cache', '--log-level', 'warn', '.'],
  lint: ['oxlint', '--type-aware'],
  imports: ['depcruise', '--no-progress', ...folders],
  types: ['vue-tsc', '--noEmit'],
}

export function check() {
  const failed = Object.entries(checks).filter(([name, [program, ...args]]) => {
    console.log(`- ${name}`)
    return (
      spawnSync('npx', ['--no', program, '--', ...args], { stdio: 'inherit', shell: process.platform === 'win32' })
        .status !== 0
    )
  })
  return failed.map(([name]) => name)
}
