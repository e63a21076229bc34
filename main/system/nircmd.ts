import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { app } from 'electron'
import { answer } from '../channels'

export const registerNircmd = () =>
  answer('execute-nircmd', (line) => {
    const resources = app.isPackaged ? process.resourcesPath : join(app.getAppPath(), 'resources')
    const program = join(resources, 'nircmd.exe')
    console.log(program)
    return runNircmd(program, line)
  })

/** The utility's verbs that start programs, or further lines of its own that could. Pages have no use for them. */
const starting =
  /^"?(exec\w*|elevate\w*|run\w+|shexec|script|paramsfile|loop|cmdwait|\w*remote|qboxcom\w*|cmdshortcut\w*|regsvr)"?$/i

/** Runs the window utility without a shell: the line reaches it unchanged. Gives what it printed. */
export async function runNircmd(program: string, line: string) {
  if (line.split(/\s+/).some((word) => starting.test(word))) throw new Error('NirCmd 执行失败: 不允许启动程序')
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
  if (code !== 0) throw new Error(`NirCmd 执行失败: ${complaint || `退出码 ${code}`}`)
  return printed
}
