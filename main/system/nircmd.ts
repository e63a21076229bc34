import { execFile } from 'node:child_process'
import { join } from 'node:path'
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
export function runNircmd(program: string, line: string) {
  if (line.split(/\s+/).some((word) => starting.test(word))) throw new Error('NirCmd 执行失败: 不允许启动程序')
  return new Promise<string>((resolve, reject) => {
    const options = { windowsHide: true, windowsVerbatimArguments: true }
    execFile(program, [line], options, (error, printed, complaint) => {
      if (!error) resolve(printed)
      else if (typeof error.code === 'number')
        reject(new Error(`NirCmd 执行失败: ${complaint || `退出码 ${error.code}`}`))
      else reject(error)
    })
  })
}
