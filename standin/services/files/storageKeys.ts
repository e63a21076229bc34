import type { Context } from 'hono'
import { createHash, createHmac } from 'node:crypto'
import type { Tokens } from '../http/tokens'

/** Where the storage lies. */
export const region = 'local'

/** How far the caller's clock may be wrong. */
const skew = 15 * 60 * 1000

/** Keys belong to one token: with another they are worth nothing. */
function keysOf(stsToken: string) {
  const digest = createHash('sha256').update(stsToken).digest('hex')
  return { accessKeyId: `STS.${digest.slice(0, 24)}`, accessKeySecret: digest.slice(24), stsToken }
}

/** Temporary keys that put files into that user's folder of the object storage, and don't read them. */
export const issueKeys = async (tokens: Tokens, user: number, seconds?: number) =>
  keysOf(await tokens.issue('storage', user, seconds))

const sign = (key: string | Buffer, text: string) => createHmac('sha256', key).update(text).digest()

/** Every mark that isn't a letter, a digit or one of "-_.~". */
const encoded = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, (mark) => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`)

/**
 * How a call must be authorised, from what has arrived of it: what a browser has left out or changed on the way makes
 * another signature. The older kinds, which new buckets refuse, don't fit either.
 */
function authorizationOf({ req }: Context, place: string, keys: ReturnType<typeof keysOf>) {
  const headers = req.header()
  const signed = Object.keys(headers).filter((name) => /^(x-oss-.+|content-type|content-md5)$/.test(name))
  const query = Object.entries(req.query()).map((pair) => pair.filter(Boolean).map(encoded).join('='))
  const call = [
    req.method,
    encoded(place).replaceAll('%2F', '/'),
    query.sort().join('&'),
    ...signed.sort().map((name) => `${name}:${headers[name]}`),
    // Ends the headers; then those that are signed beyond the usual ones: none.
    '',
    '',
    'UNSIGNED-PAYLOAD',
  ].join('\n')
  const date = headers['x-oss-date'] ?? ''
  const scope = [date.slice(0, 8), region, 'oss', 'aliyun_v4_request']
  const digest = createHash('sha256').update(call).digest('hex')
  const key = scope.reduce<string | Buffer>(sign, `aliyun_v4${keys.accessKeySecret}`)
  const signature = sign(key, ['OSS4-HMAC-SHA256', date, scope.join('/'), digest].join('\n')).toString('hex')
  return `OSS4-HMAC-SHA256 Credential=${[keys.accessKeyId, ...scope].join('/')},Signature=${signature}`
}

/** As in "20270102T030405Z". */
const timeOf = (date = '') => Date.parse(date.replace(/^(....)(..)(..T..)(..)(..Z)$/, '$1-$2-$3:$4:$5'))

/** Why the storage refuses a call to that file of a bucket, in its own words; nothing when the keys allow it. */
export async function refusalOf(c: Context, tokens: Tokens, bucket: string, file: string) {
  const refusal = (Code: string, Message: string, more = {}) => ({ Code, Message, ...more })
  const token = c.req.header('x-oss-security-token')
  if (!token) return refusal('AccessDenied', 'You have no right to access this object.')
  const owner = await tokens.read('storage', token)
  if (!owner) return refusal('SecurityTokenExpired', 'The security token you provided has expired.')
  if (c.req.header('authorization') !== authorizationOf(c, `/${bucket}/${file}`, keysOf(token)))
    return refusal('SignatureDoesNotMatch', 'The signature does not fit the request and the keys.')
  const now = new Date()
  if (!(Math.abs(now.getTime() - timeOf(c.req.header('x-oss-date'))) < skew)) {
    const more = { ServerTime: now.toISOString() }
    return refusal('RequestTimeTooSkewed', 'The request time differs too much from the current time.', more)
  }
  const mayCall = c.req.method !== 'HEAD' && c.req.method !== 'GET' && file.startsWith(`u${owner}/`)
  return mayCall ? undefined : refusal('AccessDenied', 'The keys do not allow this.')
}
