import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import settings from '../../settings.json'
import { noteServices, runningServices } from '../../tools/runningServices.mjs'
import { missing } from './http/operations'
import { startServices } from './server'
import { seedPassword } from './subjects/account/joining'
import { roleKind } from './subjects/account/roles'

/**
 * Starts the local services; with `reset` from new seeds, with `again` without the list of accounts, with `missing` only
 * to list what they don't answer yet.
 */
const [wish] = process.argv.slice(2)

if (wish === 'missing') await listMissing()
else await run()

async function run() {
  const folder = process.env.DATA ?? '.local/services'
  const running = await runningServices(folder)
  if (running) {
    console.error(`The local services run already, at ${running}: end them first.`)
    process.exit(1)
  }
  if (wish === 'reset') rmSync(folder, { recursive: true, force: true })
  const port = Number(process.env.PORT ?? new URL(settings.production.homeUrl).port)
  const { url, world } = await startServices({ port, folder })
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
