import { execFileSync } from 'node:child_process'

/** The processes that work with the folder: the application's browser and its helpers. */
export const processesOf = (folder: string) =>
  execFileSync('ps', ['-eo', 'pid=,args='], { encoding: 'utf8' })
    .split('\n')
    .filter((line) => line.includes(folder))

/** Ends that browser as a crash does: it writes nothing down any more. */
export function killBrowser(folder: string) {
  const browser = processesOf(folder).find((line) => line.includes('--remote-debugging-pipe'))
  if (browser) process.kill(Number.parseInt(browser, 10), 'SIGKILL')
}
