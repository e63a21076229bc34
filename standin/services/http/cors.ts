import type { MiddlewareHandler } from 'hono'

/** Pages that browsers of this computer show. Nobody knows the scheme that the desktop application's own come from. */
const known = /^https?:\/\/(?:localhost|127\.0\.0\.1)(?::\d+)?$/

/** Set before the answer is made: hono's own middleware adds to the finished one, which copies all of it. */
export const cors: MiddlewareHandler = async (c, next) => {
  const origin = c.req.header('origin')
  if (origin && origin !== new URL(c.req.url).origin) {
    if (!known.test(origin)) return c.text('Invalid CORS request', 403)
    c.header('access-control-allow-origin', origin)
    c.header(
      'access-control-expose-headers',
      'Date, ETag, Content-Length, Content-Range, Accept-Ranges, x-oss-request-id, x-oss-meta-mark',
    )
  }
  c.header('vary', 'origin')
  if (c.req.method !== 'OPTIONS') return next()
  c.header('access-control-allow-methods', 'GET, HEAD, POST, PUT, DELETE')
  c.header('access-control-allow-headers', c.req.header('access-control-request-headers'))
  c.header('access-control-max-age', '600')
  return c.body(null, 204)
}
