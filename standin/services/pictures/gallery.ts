import type { App } from '../http/app'
import { avatar, brand, empty, estate, icon, logo, plan, video } from './marks'
import { banner, goods, room } from './scenes'

/** The seeds need hundreds of pictures: each is drawn when somebody looks at it, always the same for its number. */
const kinds: Record<string, (number: number) => string> = {
  rooms: room,
  goods,
  banners: banner,
  avatars: avatar,
  brands: brand,
  estates: estate,
  plans: plan,
  logo,
  icon,
  empty,
  video,
}

export function servePictures(app: App) {
  app.get('/pictures/:kind/:name{\\d+\\.svg}', (c) => {
    const draw = kinds[c.req.param('kind')]
    if (!draw) return c.notFound()
    return c.body(draw(Number.parseInt(c.req.param('name'))), 200, {
      'content-type': 'image/svg+xml',
      'cache-control': 'max-age=86400',
    })
  })
}
