/*
 * Hands paths and addresses to the platform's own opener as a separate process, and reports
 * failures the way each caller expects: as a text, as a rejection or on the console.
 */
import { spawn } from 'node:child_process'
import { dirname } from 'node:path'
import { guard } from '../missing'

const opener = { win32: ['explorer.exe'], darwin: ['open'] }[process.platform as string] ?? ['xdg-open']

/** Starts a program of the system and gives what went wrong, if it could not be started. */
function start([program = '', ...args]: string[]) {
  return new Promise<string>((resolve) => {
    const child = spawn(program, args, { detached: true, stdio: 'ignore' })
    child.once('error', (error) => resolve(error.message))
    // Either `spawn` or `error` settles the promise first. An empty text means that the program
    // started, not that it did its work; `unref` lets this process end before it.
    child.once('spawn', () => {
      child.unref()
      resolve('')
    })
  })
}

const folderOpeners: Record<string, (path: string) => string[]> = {
  win32: (path) => ['explorer.exe', `/select,${path}`],
  darwin: (path) => ['open', '-R', path],
}

export const shell = guard('shell', {
  openPath: (path: string) => start([...opener, path]),
  async openExternal(url: string) {
    // An address that doesn't parse throws here, before anything is started.
    const failure = await start([...opener, new URL(url).href])
    if (failure) throw new Error(failure)
  },
  showItemInFolder(path: string) {
    // Where no opener can point at the item itself, the folder around it is opened.
    const place = folderOpeners[process.platform]?.(path) ?? [...opener, dirname(path)]
    void start(place).then((failure) => failure && console.error(failure))
  },
})
