/*
 * Plays the provider that rents out machines: rent, list, report use, give back. No state says
 * that a machine has ended; `endOf` works it out from the stored times whenever somebody asks,
 * here and in the bills. Renting and giving back must first pass `check`.
 */
import { createCipheriv, createHash } from 'node:crypto'
import * as v from 'valibot'
import { found, refuse } from '../../http/answers'
import { get, open, post } from '../../http/routes'
import { filled, number, text } from '../../http/shapes'
import type { World } from '../../world'
import type { Computer } from './records'

const access = {
  userId: filled,
  userToken: filled,
  packageName: filled,
  accessKeyId: filled,
  channelId: filled,
  token: filled,
}
const start = v.object({ ...access, playingtime: number, noInputTimeout: number })

/** When a rented machine ends, if nobody touches it any more. */
export const endOf = ({ endTime = Infinity, startTime, playingtime, usedAt, idleLimit }: Computer) =>
  Math.min(endTime, startTime + playingtime, usedAt + idleLimit)

export const isRunning = (computer: Computer) => endOf(computer) > Date.now()

/** The streaming provider's machines, as its script (standin/streaming) rents them. */
export default function computers({ computers, dictionary }: World) {
  /** Only who knows the key behind the access may rent, or give back. */
  function check({ token, ...given }: Record<keyof typeof access, string>) {
    const { userId, userToken, packageName, accessKeyId, channelId } = given
    const bid = found(
      dictionary.find(({ label, value }) => label.endsWith('_BID') && value === accessKeyId),
      '接入账号',
    )
    const key = dictionary.find(({ label }) => label === bid.label.replace('_BID', '_ACCESSKEY'))?.value ?? ''
    // Two hex digits make a byte, so each is 4 bits: a key of 32 digits gives `aes-128-ecb`. ECB
    // takes no initial vector, hence `null`.
    const cipher = createCipheriv(`aes-${key.length * 4}-ecb`, Buffer.from(key, 'hex'), null)
    // The order of the fields is part of the token; the caller has to join them in the same one.
    const parts = [cipher.update(userId + userToken + packageName + accessKeyId + channelId), cipher.final()]
    if (createHash('sha1').update(Buffer.concat(parts)).digest('hex') !== token) refuse('c_token 无效', 401)
  }
  const computer = (cid: string) =>
    found(
      computers.find((one) => one.cid === cid),
      '实例',
    )

  return open(
    post('/streaming/computers', start, ({ body: { playingtime, noInputTimeout, ...who } }) => {
      check(who)
      const now = Date.now()
      // The size tells apart machines rented in the same millisecond.
      const cid = `C${now}${computers.size}`
      // `noInputTimeout` comes in seconds, `playingtime` already in milliseconds.
      const times = { startTime: now, usedAt: now, playingtime, idleLimit: noInputTimeout * 1000 }
      computers.add({ cid, userId: who.userId, ...times })
      return { cid }
    }),
    get('/streaming/computers', ({ query }) =>
      computers.where((one) => one.userId === query.userId && isRunning(one)).map(({ cid }) => ({ cid })),
    ),
    post('/streaming/computers/:cid/state', v.object({ used: v.boolean() }), (call) => {
      const one = computer(call.text('cid'))
      // Has to come before the change: a new `usedAt` would bring a machine back that had ended by
      // idleness.
      if (!isRunning(one)) return { left: 0 }
      const seen = call.body.used ? computers.change(one, { usedAt: Date.now() }) : one
      // Use puts off the idle limit, not the rented time, and `left` tells of the latter.
      return { left: seen.startTime + seen.playingtime - Date.now() }
    }),
    post('/streaming/computers/:cid/end', v.object({ ...access, token: text }), (call) => {
      check(call.body)
      const one = computer(call.text('cid'))
      if (one.userId !== call.body.userId) refuse('实例不属于该用户', 403)
      // Giving back a machine that has already ended changes nothing and is no error.
      if (isRunning(one)) computers.change(one, { endTime: Date.now() })
    }),
  )
}
