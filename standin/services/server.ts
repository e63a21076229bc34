import { serve, type ServerType } from '@hono/node-server'
import type { AddressInfo } from 'node:net'
import { WebSocketServer } from 'ws'
import { serveObjectStorage } from './files/objectStorage'
import { serveFiles } from './files/serve'
import { serveUploads } from './files/uploads'
import { createApp, serveRoutes } from './http/app'
import { servePictures } from './pictures/gallery'
import { openSeededWorld } from './seeds'
import { families } from './subjects'
import { conversations } from './subjects/chat/conversations'
import { serveChat } from './subjects/chat/socket'
import { serveStreaming } from './subjects/cloud/script'
import { servePayments } from './subjects/finance/payPage'
import { serveLinks } from './subjects/links/mobilePages'
import { serveBackOffice } from './subjects/platform/backOffice'
import { serveCustomers } from './subjects/sourcing/customerPage'

/**
 * Serves the platform on this computer, from the records in `folder`. All endpoints stand on one world (world.ts),
 * and each subject of the platform has its folder (subjects/index.ts).
 */
export async function startServices({ port, folder }: { port: number; folder: string }) {
  const world = openSeededWorld(folder)
  const chats = conversations(world)
  const app = createApp()
  serveChat(app, world, chats)
  serveRoutes(
    app,
    world,
    families.flatMap((family) => family(world, chats)),
  )
  servePayments(app, world)
  serveLinks(app, world)
  serveBackOffice(app, world)
  serveCustomers(app, world)
  serveStreaming(app)
  servePictures(app)
  serveUploads(app, world)
  serveObjectStorage(app, world)
  serveFiles(app, world)
  const sockets = new WebSocketServer({ noServer: true })
  const server = await new Promise<ServerType>((resolve, reject) => {
    // A connection that is closed after a while may be so just when a busy computer's next question goes out.
    const serverOptions = { keepAliveTimeout: 0 }
    const websocket = { server: sockets }
    const starting = serve({ fetch: app.fetch, port, hostname: '127.0.0.1', serverOptions, websocket }, () =>
      resolve(starting),
    )
    starting.on('error', reject)
  })
  return {
    world,
    routes: app.routes,
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    close: async () => {
      await new Promise((resolve) => {
        server.close(resolve)
        for (const socket of sockets.clients) socket.terminate()
        if ('closeAllConnections' in server) server.closeAllConnections()
      })
      world.store.close()
    },
  }
}
