/*
 * Runs `runNircmd` with small shell scripts and Node itself in place of the Windows utility, and
 * checks which lines the channel refuses. The replaced `answer` keeps handlers in a map, so a test
 * can call them directly.
 */
import { chmodSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test, vi } from 'vitest'
import { registerNircmd, runNircmd } from './nircmd'

/**
 * Hoisted, because `vi.mock` runs before the imports and its factory needs the map.
 */
const asked = vi.hoisted(() => new Map<string, (line: string) => unknown>())
vi.mock('../channels', () => ({ answer: (name: string, reply: () => unknown) => asked.set(name, reply) }))

const folder = mkdtempSync(join(tmpdir(), 'with blank '))
afterAll(() => rmSync(folder, { recursive: true }))

function program(script: string) {
  // Named by the script's length: `exit 3` becomes `6.sh`. Scripts of equal length share a file.
  const file = join(folder, `${script.length}.sh`)
  writeFileSync(file, `#!/bin/sh\n${script}\n`)
  chmodSync(file, 0o755)
  return file
}

test.skipIf(process.platform === 'win32')(
  'the line reaches the utility unchanged, and its output comes back',
  async () => {
    // A shell would act on the quotes, `&&` and `$HOME`.
    const line = 'win activate process "VT-Win64-Shipping.exe" && echo $HOME'
    expect(await runNircmd(program('printf %s "$1"'), line)).toBe(line)
  },
)

test('the command line names the program as one unit', async () => {
  expect(await runNircmd(process.execPath, '--eval=console.log(process.argv0)')).toBe(`"${process.execPath}"\n`)
})

test.skipIf(process.platform === 'win32').each([
  ['exit 3', 'NirCmd 执行失败: 退出码 3'],
  ['echo broken >&2; exit 1', 'NirCmd 执行失败: broken'],
])('%s fails with %o', async (script, message) => {
  await expect(runNircmd(program(script), 'win')).rejects.toThrow(message)
})

test('a missing utility fails with the reason', async () => {
  await expect(runNircmd(join(folder, 'none.exe'), 'win')).rejects.toThrow('ENOENT')
})

test.each([
  'exec hide calc.exe',
  'win close process "VT-Win64-Shipping.exe"',
  'win activate process "a.exe" exec hide calc.exe',
  'win activate process "~$folder.desktop$"',
])('pages may not ask for %o', (line) => {
  registerNircmd()
  // The refusal is thrown before anything is spawned, so this runs on every platform.
  expect(() => asked.get('execute-nircmd')!(line)).toThrow('只能激活窗口')
})
