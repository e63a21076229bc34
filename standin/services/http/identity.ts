import type { Context } from 'hono'
import type { World } from '../world'
import { refuse } from './answers'
import type { TokenKind } from './tokens'

/** Finds out who is calling, by the token that the operation wants. */
export async function identify(world: World, kind: TokenKind, c: Context) {
  if (kind === 'login') return byLogin(world, c)
  if (kind === 'none') return byUser(world, await world.tokens.read('cookie', cookie(c)))
  const token =
    kind === 'admin' ? c.req.header('authori-zation') : kind === 'cookie' ? cookie(c) : c.req.header('accesstoken')
  const caller = byUser(world, await world.tokens.read(kind, token))
  return caller.user ? caller : refuse('登录已过期，请重新登录', 401)
}

const cookie = (c: Context) => c.req.header('authCookie') ?? c.req.header('rong_auth_cookie')

function byUser({ users, accounts }: World, id = 0) {
  const user = users.get(id)
  return { user, account: user && accounts.get(user.accountId) }
}

/** The login token is the account's; a header says under which of its roles it calls. */
async function byLogin({ tokens, accounts, users }: World, c: Context) {
  const account = accounts.get((await tokens.read('login', c.req.header('authori-zation'))) ?? 0)
  if (!account) return refuse('登录已过期，请重新登录', 401)
  const user = users.get(Number(c.req.header('userId')))
  if (user && user.accountId !== account.id) return refuse('当前账号没有该角色', 403)
  return { account, user }
}
