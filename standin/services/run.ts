import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import settings from '../../settings.json'
import { noteServices, runningServices, type Troubles, troublesAt } from '../../tools/runningServices.mjs'
import { onceStarterIsGone } from '../starter'
import { missing } from './http/operations'
import { startServices } from './server'
import { seedPassword } from './subjects/account/joining'
import { roleKind } from './subjects/account/roles'

/**
 * Starts the local services; with `reset` from new seeds, with `again` without the list of accounts. With `missing` it
 * only lists what they don't answer yet, and with the name of a trouble it makes it where they run already.
 */
const [wish = '', operation = '', seconds] = process.argv.slice(2)
const folder = process.env.DATA ?? '.local/services'

if (wish === 'missing') await listMissing()
else if (['hold', 'fail', 'refuse', 'lose', 'vary', 'free'].includes(wish)) await trouble(wish as keyof Troubles)
else await run()

async function trouble(kind: keyof Troubles) {
  const running = await runningServices(folder)
  try {
    if (!running) throw new Error('The local services do not run: open the workbench first.')
    await troublesAt(running)[kind](operation, seconds === undefined ? undefined : Number(seconds))
  } catch (error) {
    console.error((error as Error).message)
    process.exitCode = 1
  }
}

async function run() {
  const running = await runningServices(folder)
  if (running) {
    console.error(`The local services run already, at ${running}: end them first.`)
    process.exit(1)
  }
  if (wish === 'reset') rmSync(folder, { recursive: true, force: true })
  const port = Number(process.env.PORT ?? new URL(settings.production.homeUrl).port)
  const { url, world } = await startServices({ port, folder })
  onceStarterIsGone(() => process.kill(process.pid))
  noteServices(folder, url)
  // The first search would have to wait for all goods to be laid in.
  setImmediate(() => world.materials.all())
  console.log(`listening on ${url}`)
  if (wish === 'again') return
  console.log(`Sign in with password ${seedPassword}:`)
  for (const account of world.accounts.where(({ phone }) => phone.startsWith('138'))) {
    const roles = world.users.where(({ accountId }) => accountId === account.id).map(({ role }) => roleKind(role).name)
    console.log(`  ${account.phone}  ${account.name}  ${roles.join('、')}`)
  }
}

async function listMissing() {
  const folder = mkdtempSync(join(tmpdir(), 'services-'))
  const { routes, close } = await startServices({ port: 0, folder })
  const list = missing(routes)
  for (const { name, method, path } of list) console.log(`${name}  ${method} ${path}`)
  console.log(`${list.length} operations are not served yet`)
  await close()
  rmSync(folder, { recursive: true })
}
