import type { HttpBindings } from '@hono/node-server'
import { Hono, type Context } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { HTTPException } from 'hono/http-exception'
import * as v from 'valibot'
import type { World } from '../world'
import { incoming, outgoing } from './addresses'
import { envelope, Refusal, refuse } from './answers'
import { cors } from './cors'
import { identify } from './identity'
import { operationAt } from './operations'
import { serviceOf } from './platform'
import { Call, type Route } from './routes'
import { serveTroubles } from './troubles'

export type App = Hono<{ Bindings: HttpBindings }>

/** An application with what holds for every path: who may read, how large a body may be, how a failure is worded. */
export function createApp(): App {
  const app: App = new Hono()
  app.use(cors)
  serveTroubles(app)
  app.onError((error, c) => {
    if (error instanceof HTTPException) return c.text(error.message, error.status)
    if (error instanceof Refusal) return answer(c, undefined, error.code, error.message)
    console.error(`${c.req.method} ${c.req.path}`, error)
    return answer(c, undefined, 500, '系统繁忙，请稍后再试')
  })
  app.notFound((c) => {
    const operation = operationAt(c.req.method, c.req.path)
    if (!operation) return answer(c, undefined, 404, '接口不存在', 404)
    console.log(`not served yet: ${operation.name} (${c.req.method} ${c.req.path})`)
    return answer(c, undefined, 198, '该功能尚未开放')
  })
  return app
}

const limit = bodyLimit({
  maxSize: 10 * 1024 * 1024,
  onError: (c) => answer(c, undefined, 413, '请求内容过大', 413),
})

/** Serves the operations. A path that is written out comes before one with a placeholder at that place. */
export function serveRoutes(app: App, world: World, routes: Route[]) {
  const fixedPart = ({ path }: Route) => (path.includes(':') ? path.indexOf(':') : Infinity)
  const served = new Set<string>()
  for (const route of [...routes].sort((a, b) => fixedPart(b) - fixedPart(a))) {
    // The subjects don't know of each other, and the second answer would never be given.
    const operation = `${route.method} ${route.path}`
    if (served.has(operation)) throw new Error(`Two subjects answer ${operation}`)
    served.add(operation)
    app.on(route.method, route.path, limit, async (c) => {
      const caller = await identify(world, route.token ?? serviceOf(c.req.path).token, c)
      const body = route.body && readBody(route.body, await c.req.text())
      const { origin } = new URL(c.req.url)
      const call = new Call(body, c.req.query(), c.req.param() as Record<string, string>, caller, origin)
      // Killed or refused on the way, an operation has changed nothing.
      const value = await world.store.step(() => route.answer(call))
      return answer(c, value)
    })
  }
}

function readBody(shape: v.GenericSchema, text: string) {
  const checked = v.safeParse(shape, parse(incoming(text)))
  if (checked.success) return checked.output
  const field = v.getDotPath(checked.issues[0])
  return refuse(field ? `参数错误：${field}` : '参数错误', 400)
}

function parse(text: string): unknown {
  try {
    return text ? JSON.parse(text) : undefined
  } catch {
    return refuse('请求内容不是有效的 JSON', 400)
  }
}

/** JSON in parts, the rows of lists each for itself: one text of 100 KB takes ten times as long to search and encode. */
function jsonParts(value: unknown, depth = 2): string[] {
  if (Array.isArray(value) && value.length) {
    return [...value.map((row, index) => `${index ? ',' : '['}${JSON.stringify(row) ?? 'null'}`), ']']
  }
  const fields =
    depth && value?.constructor === Object ? Object.entries(value).filter(([, field]) => field !== undefined) : []
  if (!fields.length) return [JSON.stringify(value) ?? 'null']
  const inner = fields.flatMap(([name, field], index) => [
    `${index ? ',' : '{'}${JSON.stringify(name)}:`,
    ...jsonParts(field, depth - 1),
  ])
  return [...inner, '}']
}

export function answer(c: Context, value: unknown, code?: number, message?: string, status: 200 | 404 | 413 = 200) {
  const { origin } = new URL(c.req.url)
  const parts = jsonParts(envelope(serviceOf(c.req.path), value, code, message))
  // As bytes, since a text would be encoded once to measure it and again to send it.
  const bytes = Buffer.concat(parts.map((part) => Buffer.from(outgoing(part, origin))))
  return c.body(bytes, status, { 'content-type': 'application/json; charset=utf-8' })
}
