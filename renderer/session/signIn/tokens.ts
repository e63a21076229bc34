import type { AxiosHeaders } from 'axios'
import type { TokenPair } from '#contract/records/account'
import { toast } from '@/core/prompts'
import { type ApiResponse, currentSignIn, RequestFailure, type Token } from '@/core/request'
import { storage, type StoredText } from '@/core/storage'
import { loginForIm, storeLogin } from '@/services/accountImApi'
import { checkMemberAndAutoLogin, memberRefresh } from '@/services/buyerMallApi'
import { managerLogin } from '@/services/goodsAuditApi'
import { useAccount } from '../account'
import { savedForm } from './savedSignIns'
import { signInExpired } from './signOut'

/** A token that expires, and how the next one is had. */
interface Renewable {
  stored: StoredText
  /** Renewed when it lasts for less than so many seconds. */
  margin: number
  /** Its answer counts only while the sign-in lasts that asked. */
  renew: (signIn: AbortSignal) => Promise<unknown>
  /** What the user is told when a sign-in brought none. */
  missing: string
  /** Only a sign-in brings the first one. */
  notFetched?: boolean
}

const renewable: Record<Exclude<Token, 'login'>, Renewable> = {
  buyer: { stored: 'accessToken', margin: 120, renew: renewBuyer, missing: '商城 买方token 未返回' },
  seller: {
    stored: 'access_Token',
    margin: 120,
    renew: async (signIn) => keep(signIn, await storeLogin(), 'access_Token', 'refresh_Token'),
    missing: '商城 卖方token 未返回',
    notFetched: true,
  },
  admin: { stored: 'article_Token', margin: 12 * 3600, renew: renewAdmin, missing: 'adminToken 未返回' },
  manager: {
    stored: 'managerAccessToken',
    margin: 120,
    renew: async (signIn) => keep(signIn, await managerLogin(), 'managerAccessToken', 'managerRefreshToken'),
    missing: 'adminToken 未返回',
  },
}

/** The renewals that one sign-in waits for. */
const newLine = (signIn: AbortSignal) => ({
  signIn,
  renewals: new Map<Renewable, Promise<unknown>>(),
  last: Promise.resolve() as Promise<unknown>,
})
let line = newLine(currentSignIn())

/** How long a service that doesn't answer may keep the next renewal waiting, in milliseconds. */
const longestWait = 30_000

/**
 * One renewal at a time, and one for each kind of token: who needs the same waits for it. It fails when nothing came of
 * it and the old token doesn't last either: sent with that one, a call would end a sign-in that is still good.
 */
function renewInTurn(token: Renewable) {
  if (line.signIn.aborted) line = newLine(currentSignIn())
  const { signIn, renewals, last } = line
  const known = renewals.get(token)
  if (known) return known
  const old = storage.text(token.stored)
  const renewal = last
    // Another window may have been quicker.
    .then(() => (storage.text(token.stored) === old ? token.renew(signIn) : undefined))
    .catch((failure) => {
      if (!lasts(storage.text(token.stored))) throw failure
    })
    .finally(() => renewals.delete(token))
  renewals.set(token, renewal)
  const enough = last.then(() => new Promise((passed) => setTimeout(passed, longestWait)))
  line.last = Promise.race([renewal.catch(() => undefined), enough])
  return renewal
}

/** Puts a token on a call, after renewing it when it is due. False when the sign-in brought none. */
export async function authorize(token: Token, headers: AxiosHeaders) {
  const isThere = token === 'login' || (await freshen(renewable[token]))
  carry[token](headers)
  return isThere
}

async function freshen(token: Renewable) {
  const value = storage.text(token.stored)
  if (value || token.notFetched) return check(value, token)
  await renewInTurn(token)
  return true
}

async function check(value: string, token: Renewable) {
  if (!value || value === 'null') {
    toast('error', token.missing)
    return false
  }
  if (secondsLeft(value) < token.margin) await renewInTurn(token)
  return true
}

/** For whoever hands the back-office token on: renews the given one when it is due. */
export const checkArticleToken = (token: string) => check(token, renewable.admin).catch(() => undefined)
export const refreshArticleToken = () => renewInTurn(renewable.admin).catch(() => undefined)

/** What the services want to see, by the names that each of them gave it. */
const carry: Record<Token, (headers: AxiosHeaders) => void> = {
  buyer: (headers) => headers.set('accesstoken', storage.text('accessToken')).delete('rong_auth_cookie'),
  seller: (headers) =>
    headers.set({ accesstoken: storage.text('access_Token'), refreshToken: storage.text('refresh_Token') }),
  admin: (headers) => headers.set('authori-zation', storage.text('article_Token')).delete('role'),
  manager: (headers) => headers.set('AccessToken', storage.text('managerAccessToken')).delete('rong_auth_cookie'),
  login: (headers) =>
    headers
      .set({ 'Authori-zation': storage.text('AuthoriZation'), userId: storage.text('lxuUid') })
      .delete('rong_auth_cookie'),
}

/** The second part of a JWT tells whose it is, and until when it lasts. */
function claimsOf(token: string) {
  const payload = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/')
  return JSON.parse(atob(payload)) as { sub?: string; exp: number }
}
const secondsLeft = (token: string) => claimsOf(token).exp - Date.now() / 1000

function lasts(token: string) {
  try {
    return secondsLeft(token) > 0
  } catch {
    return false
  }
}

/** Takes up a seller's token that came with a link. False for one that has expired or is somebody else's. */
export function takeSellerToken(token: string) {
  try {
    const owner = claimsOf(token).sub
    const known = storage.text(renewable.seller.stored)
    const ours = known ? claimsOf(known).sub : undefined
    if (!(secondsLeft(token) > 0) || (owner && ours && owner !== ours)) return false
  } catch {
    return false
  }
  storage.setText(renewable.seller.stored, token)
  return true
}

/** The service has told the user why. */
const refused = () => new RequestFailure('服务暂时不可用，请稍后重试')

function keep(
  signIn: AbortSignal,
  answer: ApiResponse<TokenPair> | undefined,
  access: StoredText,
  refresh: StoredText,
) {
  signIn.throwIfAborted()
  if (!answer?.result) throw refused()
  storage.setText(access, answer.result.accessToken)
  storage.setText(refresh, answer.result.refreshToken)
}

async function renewBuyer(signIn: AbortSignal) {
  const old = storage.text('refreshToken')
  const renewed = old ? await memberRefresh(old).catch(() => undefined) : undefined
  keep(signIn, renewed?.result ? renewed : await checkMemberAndAutoLogin(), 'accessToken', 'refreshToken')
}

/**
 * Only a sign-in brings a new back-office token. The saved form may be another account's, so nothing is taken from the
 * answer unless it holds the very role that the user works as.
 */
async function renewAdmin(signIn: AbortSignal) {
  const old = storage.text('article_Token')
  const form = await savedForm()
  const answer = form?.pwd ? await loginForIm(form) : { data: undefined }
  signIn.throwIfAborted()
  if (!answer) throw refused()
  const user = answer.data
  const role = user?.chooseRole?.find(({ lxuUid }) => String(lxuUid) === storage.text('lxuUid'))
  if (role) {
    storage.setText('article_Token', role.adminToken)
    useAccount().user = { ...user!, desc: role.role }
  } else if (old && !lasts(old)) void signInExpired()
}
