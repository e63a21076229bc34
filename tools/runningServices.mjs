import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

/** The local services keep all records in memory, so only one process may work on a folder. It leaves its place there. */
const record = (folder) => join(folder, 'running.json')

/** Where the services of that folder are, if they run. */
export async function runningServices(folder) {
  if (!existsSync(record(folder))) return undefined
  try {
    const { origin, pid } = JSON.parse(readFileSync(record(folder), 'utf8'))
    process.kill(pid, 0)
    // After a restart of the computer the number may be another program's.
    await fetch(origin, { signal: AbortSignal.timeout(5000) })
    return origin
  } catch {
    return undefined
  }
}

export const noteServices = (folder, origin) =>
  writeFileSync(record(folder), JSON.stringify({ origin, pid: process.pid }))

/** Makes trouble with one operation of the services at that address, or ends all of it. */
export const troublesAt = (origin) => {
  const send = async (method, body) => {
    const answer = await fetch(`${origin}/troubles`, { method, body: JSON.stringify(body) })
    if (!answer.ok) throw new Error(await answer.text())
  }
  return {
    hold: (operation, seconds) => send('PUT', { trouble: 'hold', operation, seconds }),
    fail: (operation) => send('PUT', { trouble: 'fail', operation }),
    refuse: (operation) => send('PUT', { trouble: 'refuse', operation }),
    lose: (operation) => send('PUT', { trouble: 'lose', operation }),
    vary: (operation) => send('PUT', { trouble: 'vary', operation: operation || '/' }),
    free: () => send('DELETE'),
  }
}
