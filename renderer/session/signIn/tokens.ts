import type { AxiosHeaders } from 'axios'
import type { TokenPair } from '#contract/records/account'
import { isTold } from '@/core/failing'
import { toast } from '@/core/prompts'
import { type ApiResponse, currentSignIn, payload, RequestFailure, type Token } from '@/core/request'
import { storage, type StoredText } from '@/core/storage'
import { timeAtServices } from '@/core/timing/clocks'
import { sameId } from '@/core/values/ids'
import { loginForIm, storeLogin } from '@/services/accountImApi'
import { checkMemberAndAutoLogin, memberRefresh } from '@/services/buyerMallApi'
import { managerLogin } from '@/services/goodsAuditApi'
import { useAccount } from '../account'
import { savedForm } from './savedSignIns'

/** A token that expires, and how the next one is had. */
interface Renewable {
  stored: StoredText
  /** Renewed when it lasts for less than so many seconds. */
  margin: number
  /** Its answer counts only as long as somebody waits for it. */
  renew: (wanted: AbortSignal) => Promise<unknown>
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
    renew: async (wanted) => keep(wanted, await storeLogin(wanted), 'access_Token', 'refresh_Token'),
    missing: '商城 卖方token 未返回',
    notFetched: true,
  },
  admin: { stored: 'article_Token', margin: 12 * 3600, renew: renewAdmin, missing: 'adminToken 未返回' },
  manager: {
    stored: 'managerAccessToken',
    margin: 120,
    renew: async (wanted) => keep(wanted, await managerLogin(wanted), 'managerAccessToken', 'managerRefreshToken'),
    missing: 'adminToken 未返回',
  },
}

/** The renewals that one sign-in waits for, and the tokens that calls went without, since it brought none. */
const newQueue = (signIn: AbortSignal) => ({
  signIn,
  renewals: new Map<Renewable, Promise<unknown>>(),
  last: Promise.resolve() as Promise<unknown>,
  lacking: new Set<Renewable>(),
})
let queue = newQueue(currentSignIn())

function currentQueue() {
  if (queue.signIn.aborted) queue = newQueue(currentSignIn())
  return queue
}

/** How long a renewal may take, in milliseconds. The next call tries anew. */
const patience = 30_000

/** One renewal at a time, and one for each kind of token: who needs the same waits for it. */
function renewInTurn(token: Renewable) {
  const { signIn, renewals, last } = currentQueue()
  const known = renewals.get(token)
  if (known) return known
  const old = storage.text(token.stored)
  const renewal = last
    // Another window may have been quicker.
    .then(() => (storage.text(token.stored) === old ? inTime(token.renew, signIn) : undefined))
    .finally(() => renewals.delete(token))
  renewals.set(token, renewal)
  queue.last = renewal.catch(() => undefined)
  return renewal
}

/** In another window the user may take another role, of which this one hears later. */
let renewedFor = ''

async function inTime(renew: Renewable['renew'], signIn: AbortSignal) {
  renewedFor = storage.text('lxuUid')
  const late = new AbortController()
  const timer = setTimeout(() => late.abort(), patience)
  try {
    await renew(AbortSignal.any([signIn, late.signal]))
  } catch {
    // Not the failure itself: whatever has become of the renewal, the call that waits for it wasn't sent.
    const message = '服务暂时不可用，请稍后重试'
    throw isTold() && !late.signal.aborted ? new RequestFailure(message) : new Error(message)
  } finally {
    clearTimeout(timer)
  }
}

/**
 * Puts a token on a call, after renewing it when it is due, or when it is the one that a call was refused with. False when
 * the sign-in brought none.
 */
export async function authorize(token: Token, headers: AxiosHeaders, refused?: AxiosHeaders) {
  const isThere = token === 'login' || (await freshen(renewable[token], refused))
  carry[token](headers)
  return isThere
}

async function freshen(token: Renewable, refused?: AxiosHeaders) {
  const value = storage.text(token.stored)
  const isRefused = Object.values(refused?.toJSON() ?? {}).includes(value)
  if (!isRefused && (value || token.notFetched)) return check(value, token)
  await renewInTurn(token)
  return true
}

/** The user tries something again that has failed. What the sign-in had left out is signed in to first. */
export async function retryWithTokens(retry: () => unknown) {
  const { lacking } = currentQueue()
  const tokens = [...lacking]
  lacking.clear()
  await Promise.allSettled(tokens.map(renewInTurn))
  await retry()
}

async function check(value: string, token: Renewable) {
  if (!value || value === 'null') {
    currentQueue().lacking.add(token)
    toast('error', token.missing)
    return false
  }
  if (secondsLeft(value) >= token.margin) return true
  await renewInTurn(token).catch((failure) => {
    // Sent with a token that has run out, a call would end a sign-in that is still good.
    if (!lasts(storage.text(token.stored))) throw failure
  })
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
const secondsLeft = (token: string) => claimsOf(token).exp - timeAtServices() / 1000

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

function keep(
  wanted: AbortSignal,
  answer: ApiResponse<TokenPair> | undefined,
  access: StoredText,
  refresh: StoredText,
) {
  wanted.throwIfAborted()
  if (!answer?.result) throw new Error('The mall gave no token.')
  if (storage.text('lxuUid') !== renewedFor) throw new Error('The token is a former role’s.')
  storage.setText(access, answer.result.accessToken)
  storage.setText(refresh, answer.result.refreshToken)
}

async function renewBuyer(wanted: AbortSignal) {
  const old = storage.text('refreshToken')
  const renewed = old ? await memberRefresh(old, wanted).catch(() => undefined) : undefined
  keep(wanted, renewed?.result ? renewed : await checkMemberAndAutoLogin(wanted), 'accessToken', 'refreshToken')
}

/**
 * Only a sign-in brings a new back-office token. The saved form may be another account's, so nothing is taken from the
 * answer unless it holds the very role that the user works as.
 */
async function renewAdmin(wanted: AbortSignal) {
  const form = await savedForm()
  if (!form?.pwd) return
  const user = await payload(loginForIm(form, wanted))
  wanted.throwIfAborted()
  const role = user.chooseRole?.find(({ lxuUid }) => sameId(lxuUid, storage.text('lxuUid')))
  if (!role) return
  storage.setText('article_Token', role.adminToken)
  useAccount().user = { ...user, desc: role.role }
}
