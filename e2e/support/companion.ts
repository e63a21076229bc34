import type { ChildProcess } from 'node:child_process'
import { copyFile, mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import type { Workbench } from './workbench'

declare global {
  var started: string[][]
}

export const launcher = 'vstart.exe'

/** Puts a program in the place of the companion client's: any will do that runs on this system and ends by itself. */
export async function installCompanion(folder: string) {
  await mkdir(folder)
  await copyFile(process.execPath, join(folder, launcher))
}

/** Gives the command lines of the programs that the workbench starts from now on. */
export async function hearStarts({ application }: Workbench) {
  await application.evaluate(() => {
    globalThis.started = []
    process.getBuiltinModule('node:diagnostics_channel').subscribe('child_process', (message) => {
      const { process: program } = message as { process: ChildProcess }
      program.once('spawn', () => globalThis.started.push(program.spawnargs))
    })
  })
  return () => application.evaluate(() => globalThis.started)
}
