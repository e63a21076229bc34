import { rmSync } from 'node:fs'
import { join } from 'node:path'
import settings from '../../settings.json'
import { missing } from './http/operations'
import { roleKind } from './model/roles'
import { seedPassword } from './seed/people'
import { startServices } from './server'

const folder = process.env.DATA ?? '.local/services'
const port = Number(process.env.PORT ?? new URL(settings.production.homeUrl).port)

const listing = process.argv.includes('missing')
if (process.argv.includes('reset'))
  for (const part of ['world.jsonl', 'files']) rmSync(join(folder, part), { recursive: true, force: true })
const { url, world, routes, close } = await startServices({ port: listing ? 0 : port, folder })
if (listing) {
  const list = missing(routes)
  for (const { name, method, path } of list) console.log(`${name}  ${method} ${path}`)
  console.log(`${list.length} operations are not served yet`)
  await close()
  process.exit()
}
console.log(`listening on ${url}`)
console.log(`Sign in with password ${seedPassword}:`)
for (const account of world.accounts.all().slice(0, 11)) {
  const roles = world.users.where(({ accountId }) => accountId === account.id).map(({ role }) => roleKind(role).name)
  console.log(`  ${account.phone}  ${account.name}  ${roles.join('、')}`)
}
