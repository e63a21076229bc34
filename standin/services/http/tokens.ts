import { sign, verify } from 'hono/jwt'

/** Who issued a token; none of the others accepts it. */
export type TokenKind =
  'login' | 'admin' | 'cookie' | 'buyer' | 'store' | 'manager' | 'refresh' | 'messaging' | 'storage' | 'none'

const hour = 3600
const lifetimes: Record<TokenKind, number> = {
  login: 30 * 24 * hour,
  admin: 24 * hour,
  cookie: 30 * 24 * hour,
  buyer: hour,
  store: hour,
  manager: hour,
  refresh: 7 * 24 * hour,
  messaging: 30 * 24 * hour,
  storage: hour,
  none: 0,
}

export class Tokens {
  constructor(private readonly secret: string) {}

  issue(kind: TokenKind, id: number, seconds = lifetimes[kind]) {
    const now = Math.floor(Date.now() / 1000)
    return sign({ iss: kind, sub: String(id), iat: now, exp: now + seconds }, this.secret)
  }

  /** Whom the token was issued for, or nothing when it is expired, forged or somebody else's. */
  async read(kind: TokenKind, token: string | undefined) {
    if (!token) return undefined
    try {
      const { sub } = await verify(token, this.secret, { alg: 'HS256', iss: kind })
      return Number(sub)
    } catch {
      return undefined
    }
  }
}
