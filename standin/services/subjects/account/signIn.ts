/*
 * Handles sign-in by password or SMS code, registration, password changes and the exchange of
 * tokens. A login token carries the account's id, while the other kinds carry the id of one user,
 * that is, one role. Signing in therefore returns the login token with the roles to choose from,
 * and /user/login trades it for the messaging and cookie tokens of the chosen role. The cookie
 * token in turn opens the mall routes. SMS codes live in a map that all handlers here share.
 */
import { HTTPException } from 'hono/http-exception'
import { randomInt } from 'node:crypto'
import * as v from 'valibot'
import type { LoginUser } from '#contract/records/account'
import { found, refuse, Said } from '../../http/answers'
import { by, get, open, post } from '../../http/routes'
import { filled, id, nothing, text } from '../../http/shapes'
import type { TokenKind } from '../../http/tokens'
import type { World } from '../../world'
import { matches, protect } from './passwords'
import type { Account } from './records'
import { roleOf, rongCloudUid } from './views'

const phoneNumber = v.pipe(filled, v.regex(/^1[3-9]\d{9}$/))
const newPassword = v.pipe(v.string(), v.nonEmpty())
const codeLife = 5 * 60_000

/** From the password to every token that the services ask for. */
export default function signIn(world: World) {
  const { accounts, users, tokens } = world
  // Held in memory by phone number, so pending codes are gone after a restart.
  const codes = new Map<string, { code: string; until: number }>()
  const byPhone = (phone: string) => accounts.find((account) => account.phone === phone)

  async function signedIn(account: Account): Promise<LoginUser> {
    // Disabled roles are left out. If none remains, sign-in still succeeds, with lxuUid 0 and no
    // roles.
    const people = users.where(({ accountId, disabled }) => accountId === account.id && !disabled)
    const chooseRole = await Promise.all(people.map((user) => roleOf(world, user)))
    return {
      code: 1000,
      token: await tokens.issue('login', account.id),
      lxuUid: chooseRole[0]?.lxuUid ?? 0,
      chooseRole,
      adminBrandToken: chooseRole[0]?.adminToken,
    }
  }

  /** A code counts once, for the phone that it was sent to. */
  function useCode(phone: string, code: string) {
    const sent = codes.get(phone)
    // With no code sent, sent is undefined and its code differs from any string, so this refuses
    // as well.
    if (sent?.code !== code || sent.until < Date.now()) refuse('短信验证码错误或已过期')
    codes.delete(phone)
  }

  const denied = (code: number, reason: string) => new Said(reason, { code })

  async function mallTokens(kind: TokenKind, userId: number) {
    return { accessToken: await tokens.issue(kind, userId), refreshToken: await tokens.issue('refresh', userId) }
  }

  return [
    ...open(
      post('/api/admin/loginForIm', v.object({ account: text, pwd: v.string() }), ({ body }) => {
        const account = byPhone(body.account)
        if (!account) return denied(1002, '该账号未注册，请先注册')
        return matches(body.pwd, account.password) ? signedIn(account) : denied(1001, '账号或密码错误')
      }),
      post('/api/admin/loginSmsCodeForIm', v.object({ account: text, smsCode: text }), ({ body }) => {
        const account = byPhone(body.account)
        // Checked before the code is used up, so an unregistered number can still spend the same
        // code on registerPhone.
        if (!account) return denied(1002, '该手机号未注册，请先注册')
        useCode(body.account, body.smsCode)
        return signedIn(account)
      }),
      post('/api/admin/sendCode', v.object({ phone: phoneNumber }), ({ body: { phone } }) => {
        // The upper bound is exclusive, so codes run from 100000 to 999999 and have six digits
        // without padding.
        const code = String(randomInt(100_000, 1_000_000))
        // A new code replaces the phone's earlier one and restarts the five minutes.
        codes.set(phone, { code, until: Date.now() + codeLife })
        console.log(`SMS code for ${phone}: ${code}`)
      }),
      post(
        '/api/admin/registerPhone',
        v.object({ name: v.pipe(filled, v.maxLength(20)), account: phoneNumber, smsCode: text }),
        ({ body: { name, account: phone, smsCode } }) => {
          // Comes before useCode, so that a number already registered keeps its code for signing
          // in.
          if (byPhone(phone)) refuse('该手机号已注册')
          useCode(phone, smsCode)
          // Whoever signs up by phone has no password until they set one.
          const { id } = accounts.add({ phone, name, password: protect(String(randomInt(2 ** 40))) })
          // As registered is false, /user/login answers 500 for this user until registImUser has
          // set it.
          users.add({
            accountId: id,
            role: 'USERS',
            nickname: name,
            realName: name,
            avatar: '',
            registered: false,
            seekAddressBook: false,
          })
        },
      ),
      get('/buyer/passport/member/refresh/:token', async (call) => {
        const user = users.get((await tokens.read('refresh', call.text('token'))) ?? 0)
        return user ? mallTokens('buyer', user.id) : refuse('登录已过期，请重新登录', 403)
      }),
    ),
    ...by(
      'login',
      post('/user/login', v.object({ lxuUid: id }), async ({ account, body: { lxuUid } }) => {
        const user = users.get(lxuUid)
        // A role of another account gets 403. An id that no user has passes this line and ends in
        // the 500 below, like an unregistered role.
        if (user && user.accountId !== account.id) refuse('当前账号没有该角色', 403)
        if (!user?.registered) throw new HTTPException(500, { message: 'User not exists' })
        return {
          rongCloudToken: await tokens.issue('messaging', lxuUid),
          rong_auth_cookie: await tokens.issue('cookie', lxuUid),
          rongCloudUid: rongCloudUid(lxuUid),
        }
      }),
    ),
    post(
      '/api/front/datahome/user/editPass',
      v.object({ oldPassword: v.string(), newPassword, confirmPassword: v.string() }),
      ({ account, body }) => {
        if (!matches(body.oldPassword, account.password)) refuse('原密码错误')
        if (body.newPassword !== body.confirmPassword) refuse('两次输入的密码不一致')
        accounts.change(account, { password: protect(body.newPassword) })
      },
    ),
    post('/api/front/datahome/user/resetPass', v.object({ smsCode: text, newPassword }), ({ account, body }) => {
      // The code must have been sent to the account's own number, which is why the body names no
      // phone.
      useCode(account.phone, body.smsCode)
      accounts.change(account, { password: protect(body.newPassword) })
    }),
    get('/api/front/forimreq/registImUser/:lxuUid', (call) => {
      // Both conditions are needed: the id alone would let an account register a role that belongs
      // to somebody else.
      const user = users.find(({ id, accountId }) => id === call.id('lxuUid') && accountId === call.account.id)
      users.change(found(user, '角色'), { registered: true })
    }),
    ...by(
      'cookie',
      post('/api/admin/user/updatePwd', v.object({ account: text, password: newPassword }), (call) => {
        if (call.body.account !== call.account.phone) refuse('只能修改当前账号的密码', 403)
        accounts.change(call.account, { password: protect(call.body.password) })
      }),
      post('/buyer/lxu/checkMemberAndAutoLogin', nothing, ({ me }) => mallTokens('buyer', me.id)),
      post('/store/lxu/storeLogin', nothing, ({ me }) => mallTokens('store', me.id)),
      post('/manager/lxu/managerLogin', nothing, ({ me }) => mallTokens('manager', me.id)),
    ),
  ]
}
