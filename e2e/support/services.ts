import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createInterface } from 'node:readline'
import { fileURLToPath } from 'node:url'
import { troublesAt } from '../../tools/runningServices.mjs'

const program = fileURLToPath(new URL('../../dist-standin/services.mjs', import.meta.url))

export type Services = Awaited<ReturnType<typeof startServices>>

/** Starts the local services on a free port, with what they know kept in `folder`. */
export async function startServices(folder: string) {
  const services = spawn(process.execPath, [program], {
    env: { ...process.env, PORT: '0', DATA: folder },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const ended = once(services, 'exit')
  // Also when a test run is given up.
  process.once('exit', () => services.kill())
  const lines = createInterface({ input: services.stdout })
  /** What the pattern catches in the next line that fits it, such as a code that the services would send by SMS. */
  const prints = (pattern: RegExp) =>
    new Promise<string>((resolve) => {
      lines.on('line', (line) => {
        const [, caught] = pattern.exec(line) ?? []
        if (caught) resolve(caught)
      })
    })
  const origin = await Promise.race([
    prints(/^listening on (\S+)/),
    ended.then(() => Promise.reject(new Error('The local services ended at once'))),
  ])
  return {
    /** Makes single operations slow or faulty: `await services.hold('projectDetail')`. */
    ...troublesAt(origin),
    origin,
    prints,
    async stop() {
      services.kill()
      await ended
    },
  }
}
