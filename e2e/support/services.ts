import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createInterface } from 'node:readline'
import { fileURLToPath } from 'node:url'

const program = fileURLToPath(new URL('../../dist-standin/services.mjs', import.meta.url))

/** Starts the local services on a free port, with what they know kept in `folder`. */
export async function startServices(folder: string) {
  const services = spawn(process.execPath, [program], {
    env: { ...process.env, PORT: '0', DATA: folder },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const ended = once(services, 'exit')
  const origin = await Promise.race([
    new Promise<string>((resolve) => {
      createInterface({ input: services.stdout }).on('line', (line) => {
        const [, address] = /^listening on (\S+)/.exec(line) ?? []
        if (address) resolve(address)
      })
    }),
    ended.then(() => Promise.reject(new Error('The local services ended at once'))),
  ])
  return {
    origin,
    async stop() {
      services.kill()
      await ended
    },
  }
}
