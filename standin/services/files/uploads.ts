import type { Context } from 'hono'
import { here } from '../http/addresses'
import { answer, type App } from '../http/app'
import { identify } from '../http/identity'
import type { TokenKind } from '../http/tokens'
import type { World } from '../world'
import { receiveForm } from './receive'

type Received = Context<{ Bindings: { incoming: Parameters<typeof receiveForm>[0] } }>

/** The forms by which pages upload, and who may use them. */
const forms: [path: string, token: TokenKind][] = [
  ['/common/common/upload/file', 'store'],
  ['/api/uploadFile', 'cookie'],
  ['/picsearch/uploadTempFile', 'none'],
  ['/api/front/upload/image', 'login'],
  ['/api/admin/upload/image', 'admin'],
]

/** Papers of payments, which may be several. */
const papers = [
  '/api/front/invoice/uploadInvoice',
  '/api/front/user/withdrawal/uploadInvoice',
  '/api/front/user/withdrawal/uploadSettleVoucher',
]

const nameIn = (key: string) => key.split('/').at(-1)

export function serveUploads(app: App, world: World) {
  for (const [path, token] of forms) {
    app.post(path, async (c: Received) => {
      await identify(world, token, c)
      const { key, type } = await receiveForm(c.env.incoming, world.files)
      const url = `${here}/files/${encodeURI(key)}`
      // The picture services also tell what to show in place of a video that doesn't play yet.
      const poster = type.startsWith('video/') ? `${here}/pictures/video/1.svg` : undefined
      return answer(c, path.endsWith('/image') ? { url, fileName: nameIn(key), fieldName: poster } : url)
    })
  }
  for (const path of papers) {
    app.post(path, async (c: Received) => {
      await identify(world, 'login', c)
      const { key } = await receiveForm(c.env.incoming, world.files)
      return answer(c, [{ fileName: nameIn(key), url: `${here}/files/${encodeURI(key)}` }])
    })
  }
}
