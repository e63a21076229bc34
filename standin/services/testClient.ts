import type { LoginUser, TokenPair } from '#contract/records/account'
import { seedPassword } from './subjects/account/joining'

interface Answer<T = unknown> {
  code: number
  message: string
  data?: T
  result?: T
}

export async function ask<T>(url: string, method: string, headers: Record<string, string> = {}, body?: unknown) {
  const answer = await fetch(url, {
    method,
    headers: { 'content-type': 'application/json', ...headers },
    body: typeof body === 'string' ? body : JSON.stringify(body),
  })
  return (await answer.json()) as Answer<T>
}

/** Who has signed in, by the headers of their calls. */
export type Person = Awaited<ReturnType<typeof signedIn>>

/** Signs an account in under one of its roles, and gives the headers that each of the services asks for. */
export async function signedIn(url: string, account: string, role = 0, pwd = seedPassword) {
  const { data } = await ask<LoginUser>(`${url}/api/admin/loginForIm`, 'POST', {}, { account, pwd })
  const chosen = data?.chooseRole?.[role]
  if (!data || !chosen) throw new Error(`${account} cannot sign in`)
  const { lxuUid } = chosen
  const login = { 'authori-zation': data.token, userId: String(lxuUid) }
  const im = await ask<{ rong_auth_cookie: string }>(`${url}/user/login`, 'POST', login, { lxuUid })
  const cookie = { authCookie: im.result?.rong_auth_cookie ?? '' }
  const buyer = await ask<TokenPair>(`${url}/buyer/lxu/checkMemberAndAutoLogin`, 'POST', cookie)
  return {
    id: lxuUid,
    login,
    admin: { 'authori-zation': chosen.adminToken },
    buyer: { accesstoken: buyer.result?.accessToken ?? '' },
    cookie,
  }
}
