import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { HTTPException } from 'hono/http-exception'
import { setTimeout } from 'node:timers/promises'
import * as v from 'valibot'
import { refuse } from './answers'
import type { App } from './app'
import { matches, operations } from './operations'
import { varied } from './varied'

/** What somebody at the keyboard, or a test, can do to an operation, to see how a screen bears it. */
const troubleWith = v.object({
  trouble: v.picklist(['hold', 'fail', 'refuse', 'lose', 'vary']),
  /** Its name, or how its path begins. */
  operation: v.pipe(v.string(), v.nonEmpty()),
  /** How long its calls wait, each before anything is done; otherwise until all troubles end. */
  seconds: v.optional(v.pipe(v.number(), v.minValue(0), v.maxValue(86_400)), 86_400),
})

type Fits = (method: string, path: string) => boolean

function callsOf(name: string): Fits {
  if (name.startsWith('/')) return (_method, path) => path.startsWith(name)
  const named = operations.filter((operation) => operation.name === name)
  if (!named.length) throw new HTTPException(404, { message: `There is no operation "${name}".` })
  return (method, path) => named.some((one) => one.method === method && matches(one.path, path))
}

/** These last until all troubles end; the others meet one call. */
const lasting = ['hold', 'vary']

export function serveTroubles(app: App) {
  let troubles: (v.InferOutput<typeof troubleWith> & { fits: Fits })[] = []
  let end = new AbortController()

  app.put('/troubles', async (c) => {
    const { success, output, issues } = v.safeParse(troubleWith, await c.req.json())
    if (!success) throw new HTTPException(400, { message: issues[0].message })
    const fits = callsOf(output.operation)
    // The latest wait holds, while each call that shall fail is one of its own.
    if (output.trouble === 'hold') {
      troubles = troubles.filter(({ trouble, operation }) => trouble !== 'hold' || operation !== output.operation)
    }
    troubles.push({ ...output, fits })
    return c.body(null, 204)
  })

  app.delete('/troubles', (c) => {
    troubles = []
    end.abort()
    end = new AbortController()
    return c.body(null, 204)
  })

  app.use(async (c, next) => {
    const met = troubles.filter(({ fits }) => fits(c.req.method, c.req.path))
    const wait = met.find(({ trouble }) => trouble === 'hold')
    const fault = met.find(({ trouble }) => !lasting.includes(trouble))
    if (fault) troubles.splice(troubles.indexOf(fault), 1)
    if (wait) await setTimeout(wait.seconds * 1000, undefined, { signal: end.signal }).catch(() => {})
    if (fault?.trouble === 'refuse') refuse('服务拒绝了这次操作')
    if (fault?.trouble !== 'fail') await next()
    if (met.some(({ trouble }) => trouble === 'vary') && c.res.headers.get('content-type')?.includes('json')) {
      c.res = new Response(JSON.stringify(varied(await c.res.json())), c.res)
    }
    if (!fault) return
    // Browsers quietly repeat a call whose connection breaks before its answer has begun.
    const { outgoing } = c.env
    outgoing.writeHead(200, { 'content-length': 1, 'access-control-allow-origin': '*' })
    outgoing.flushHeaders()
    outgoing.destroy()
    // What takes the place of a given answer would be merged with it, and sent.
    c.res = undefined
    c.res = RESPONSE_ALREADY_SENT
  })
}
