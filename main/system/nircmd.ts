import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { app } from 'electron'
import { answer } from '../channels'

export const registerNircmd = () =>
  answer('execute-nircmd', (line) => {
    if (!bringingForward.test(line)) throw new Error('NirCmd 执行失败: 只能激活窗口')
    const resources = app.isPackaged ? process.resourcesPath : join(app.getAppPath(), 'resources')
    const program = join(resources, 'nircmd.exe')
    console.log(program)
    return runNircmd(program, line)
  })

/** Pages bring a program's window to the front. The utility could do nearly everything else, too. */
const bringingForward = /^win activate process "[\w.-]+"$/

/** Runs the window utility without a shell: the line reaches it unchanged. Gives what it printed. */
export async function runNircmd(program: string, line: string) {
  const running = spawn(program, [line], {
    stdio: ['ignore', 'pipe', 'pipe'],
    windowsHide: true,
    // Then nothing is quoted, not even the program's own place at the head of the line, which may have blanks.
    windowsVerbatimArguments: true,
    argv0: `"${program}"`,
  })
  const [printed, complaint, [code]] = await Promise.all([
    text(running.stdout),
    text(running.stderr),
    once(running, 'close') as Promise<[number | null]>,
  ])
  if (code !== 0) throw new Error(`NirCmd 执行失败: ${complaint || `退出码 ${code ?? '未知'}`}`)
  return printed
}
