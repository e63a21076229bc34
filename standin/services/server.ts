import { serve, type ServerType } from '@hono/node-server'
import type { AddressInfo } from 'node:net'
import { contacts } from './families/contacts'
import { lookups } from './families/lookups'
import { organisations } from './families/organisations'
import { people } from './families/people'
import { signIn } from './families/signIn'
import { createApp, serveRoutes } from './http/app'
import { openWorld } from './model/world'
import { servePictures } from './pictures/gallery'
import { seed } from './seed/seed'

const families = [signIn, people, organisations, lookups, contacts]

/** Serves the platform on this computer, from the records in `folder`. */
export async function startServices({ port, folder }: { port: number; folder: string }) {
  const world = openWorld(folder)
  seed(world)
  const app = createApp()
  serveRoutes(
    app,
    world,
    families.flatMap((family) => family(world)),
  )
  servePictures(app)
  const server = await new Promise<ServerType>((resolve, reject) => {
    const starting = serve({ fetch: app.fetch, port, hostname: '127.0.0.1' }, () => resolve(starting))
    starting.on('error', reject)
  })
  return {
    world,
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    async close() {
      await new Promise((resolve) => {
        server.close(resolve)
        if ('closeAllConnections' in server) server.closeAllConnections()
      })
      world.store.close()
    },
  }
}
