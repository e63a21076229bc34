import { sizeOf } from '../files/scaled'
import type { App } from '../http/app'
import { goods } from './goods'
import { company, licence, receipt } from './companies'
import { avatar, brand, card, empty, estate, icon, logo, plan } from './marks'
import { banner, room, snapshot, video } from './scenes'

const numbered = (draw: (number: number) => string) => (name: string) => draw(Number.parseInt(name))

/** The seeds need thousands of pictures: each is drawn when somebody looks at it, always the same for its name. */
const kinds: Record<string, (name: string) => string> = {
  rooms: numbered(room),
  notes: snapshot,
  goods,
  banners: numbered(banner),
  avatars: numbered(avatar),
  brands: numbered(brand),
  cards: numbered(card),
  companies: numbered(company),
  licences: numbered(licence),
  receipts: numbered(receipt),
  estates: numbered(estate),
  plans: numbered(plan),
  logo,
  icon,
  empty,
  video,
}

/** Fills that size, as the storage does; a missing side follows from the other. */
function resized(drawing: string, process?: string) {
  const { width, height } = sizeOf(process)
  if (!width && !height) return drawing
  return drawing.replace(
    /^<svg ([^>]*?)width="(\d+)" height="(\d+)"/,
    (_, before: string, own: string, ownHeight: string) => {
      const wide = width ?? Math.round((Number(height) * Number(own)) / Number(ownHeight))
      const high = height ?? Math.round((wide * Number(ownHeight)) / Number(own))
      return `<svg ${before}width="${wide}" height="${high}" preserveAspectRatio="xMidYMid slice"`
    },
  )
}

/** The drawing at an address below `/pictures/`. */
export function drawingAt(address: string) {
  const [, kind = '', name = ''] = /\/pictures\/(\w+)\/([\w-]+)\.svg$/.exec(address) ?? []
  return kinds[kind]?.(name)
}

export function servePictures(app: App) {
  app.get('/pictures/:kind/:name{[\\w-]+\\.svg}', (c) => {
    const drawing = drawingAt(c.req.path)
    if (!drawing) return c.notFound()
    return c.body(resized(drawing, c.req.query('x-oss-process')), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'max-age=86400',
    })
  })
}
