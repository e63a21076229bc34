import { serve, type ServerType } from '@hono/node-server'
import type { AddressInfo } from 'node:net'
import { WebSocketServer } from 'ws'
import { conversations } from './chat/conversations'
import { serveChat } from './chat/socket'
import { articleReading } from './families/articles'
import { bondsOfUsers } from './families/bonds'
import { cloudPc } from './families/cloudPc'
import { commonReplies } from './families/commonReplies'
import { contacts } from './families/contacts'
import { directory } from './families/directory'
import { estateLookups } from './families/estates'
import { goodsFiles } from './families/goodsFiles'
import { groups } from './families/groups'
import { home } from './families/home'
import { launch } from './families/launch'
import { lookups } from './families/lookups'
import { materialSearch } from './families/materials'
import { noteReading } from './families/notes'
import { notices } from './families/notices'
import { organisations } from './families/organisations'
import { people } from './families/people'
import { projectLists } from './families/projectLists'
import { projectMaterials } from './families/projectMaterials'
import { projectPlaza } from './families/projectPlaza'
import { projects } from './families/projects'
import { showFlats } from './families/showFlats'
import { signIn } from './families/signIn'
import { uploadKeys } from './families/uploadKeys'
import { serveObjectStorage } from './files/objectStorage'
import { serveFiles } from './files/serve'
import { serveUploads } from './files/uploads'
import { wallet } from './families/wallet'
import { createApp, serveRoutes } from './http/app'
import { openWorld } from './model/world'
import { servePictures } from './pictures/gallery'
import { seed } from './seed/seed'

const families = [
  signIn,
  people,
  organisations,
  directory,
  contacts,
  groups,
  commonReplies,
  lookups,
  notices,
  articleReading,
  projects,
  projectLists,
  projectMaterials,
  showFlats,
  projectPlaza,
  launch,
  estateLookups,
  materialSearch,
  goodsFiles,
  home,
  noteReading,
  bondsOfUsers,
  wallet,
  cloudPc,
  uploadKeys,
]

/** Serves the platform on this computer, from the records in `folder`. */
export async function startServices({ port, folder }: { port: number; folder: string }) {
  const world = openWorld(folder)
  seed(world)
  const chats = conversations(world)
  const app = createApp()
  serveChat(app, world, chats)
  serveRoutes(
    app,
    world,
    families.flatMap((family) => family(world, chats)),
  )
  servePictures(app)
  serveUploads(app, world)
  serveObjectStorage(app, world)
  serveFiles(app, world)
  const sockets = new WebSocketServer({ noServer: true })
  const server = await new Promise<ServerType>((resolve, reject) => {
    const starting = serve({ fetch: app.fetch, port, hostname: '127.0.0.1', websocket: { server: sockets } }, () =>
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
