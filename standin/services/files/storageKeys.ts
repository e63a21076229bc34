import type { Context } from 'hono'
import { createHash, createHmac } from 'node:crypto'
import type { Tokens } from '../http/tokens'

/** How far the caller's clock may be wrong. */
const skew = 15 * 60 * 1000

/** Keys belong to one token: with another they are worth nothing. */
function keysOf(stsToken: string) {
  const digest = createHash('sha256').update(stsToken).digest('hex')
  return { accessKeyId: `STS.${digest.slice(0, 24)}`, accessKeySecret: digest.slice(24), stsToken }
}

/** Temporary keys to that user's folder of the object storage. */
export const issueKeys = async (tokens: Tokens, user: number, seconds?: number) =>
  keysOf(await tokens.issue('storage', user, seconds))

/** The call as it has arrived: what a browser has left out or changed on the way makes another signature. */
function signatureOf({ req }: Context, place: string, secret: string) {
  const headers = req.header()
  const own = Object.keys(headers).filter((name) => name.startsWith('x-oss-'))
  const query = Object.entries(req.query()).map(([name, value]) => (value ? `${name}=${value}` : name))
  const text = [
    req.method,
    headers['content-md5'] ?? '',
    headers['content-type'] ?? '',
    headers['x-oss-date'],
    ...own.sort().map((name) => `${name}:${headers[name]}`),
    [place, query.sort().join('&')].filter(Boolean).join('?'),
  ]
  return createHmac('sha1', secret).update(text.join('\n')).digest('base64')
}

/** Why the storage refuses a call to that file of a bucket, in its own words; nothing when the keys allow it. */
export async function refusalOf(c: Context, tokens: Tokens, bucket: string, file: string) {
  const refusal = (Code: string, Message: string, more = {}) => ({ Code, Message, ...more })
  const token = c.req.header('x-oss-security-token')
  if (!token) return refusal('AccessDenied', 'You have no right to access this object.')
  const owner = await tokens.read('storage', token)
  if (!owner) return refusal('SecurityTokenExpired', 'The security token you provided has expired.')
  const now = new Date()
  if (!(Math.abs(now.getTime() - Date.parse(c.req.header('x-oss-date') ?? '')) < skew)) {
    const more = { ServerTime: now.toISOString() }
    return refusal('RequestTimeTooSkewed', 'The request time differs too much from the current time.', more)
  }
  const { accessKeyId, accessKeySecret } = keysOf(token)
  const signature = signatureOf(c, `/${bucket}/${file}`, accessKeySecret)
  if (c.req.header('authorization') !== `OSS ${accessKeyId}:${signature}`)
    return refusal('SignatureDoesNotMatch', 'The signature does not fit the request and the keys.')
  return file.startsWith(`u${owner}/`) ? undefined : refusal('AccessDenied', 'The keys do not allow this.')
}
