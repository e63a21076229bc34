/*
 * Serves the user's side of rented cloud computers: starting a use, its bill, and the disk. How a
 * use is paid is fixed when it starts; the cost comes later, from `settle`, which the routes for
 * tariff and bills call first so that their answers include machines that ended in the meantime.
 * Disks are paid from the wallet at once.
 */
import * as v from 'valibot'
import type { SessionBill } from '#contract/records/cloud'
import { found, Refusal } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, maybe, none, number, text } from '../../http/shapes'
import { timeInChina } from '../../times'
import type { World } from '../../world'
import { balanceOf, book } from '../finance/balance'
import { hourMoney, minutesOf, settle, timeMoney } from './bills'

const freeUses = 3
const perGigabyteAndDay = 0.02
const day = 86_400_000

const amount = v.pipe(number, v.minValue(1))
const purchase = v.object({ diskSize: none(amount), buyTime: amount })

/** Rented cloud computers: tariff, the user's disk, and the bill of each session. */
export default function cloudPc(world: World) {
  const { streams, computers, disks, payments } = world
  const spend = (userId: number, number: number, linkId: string) =>
    book(world, userId, { type: 'pay_order', transactionType: 3, number, linkId })
  // Without a size, the present disk's is kept, and 0 means there is none. 100 GB for 30 days cost
  // 60.
  const price = (userId: number, { diskSize, buyTime }: v.InferOutput<typeof purchase>) => {
    const gigabytes = diskSize ?? disks.get(userId)?.gigabytes ?? 0
    return { gigabytes, money: Math.round(gigabytes * buyTime * perGigabyteAndDay * 100) / 100 }
  }

  // Counted from the stored uses, so there is no counter to keep in step; removing a use would
  // give a free one back.
  const freeUsesLeft = (userId: number) =>
    Math.max(0, freeUses - streams.where((one) => one.userId === userId && one.paidBy === 'nobody').length)
  /** A use that was paid with a phone, and has not begun. */
  const isPaidUse = (userId: number, outTradeNo: string) => {
    const { kind, paid, userId: payer } = payments.get(Number(outTradeNo)) ?? {}
    // A payment is good for one use: as soon as a stream carries its number, it no longer counts.
    return paid && kind === 'play' && payer === userId && !streams.find((one) => one.outTradeNo === outTradeNo)
  }

  return [
    get('/api/front/seahorse/findUserPayTime', ({ me }) => {
      settle(world, me.id)
      // In seconds: a balance of 6 lasts 5 hours, 18,000.
      const playTime = Math.floor((balanceOf(world, me.id) / hourMoney) * 3600)
      return { hourMoney, timeMoney, times: freeUsesLeft(me.id), playTime, interfaceId: '' }
    }),
    post(
      '/api/front/seahorse/start',
      v.object({
        cid: filled,
        type: v.picklist([1, 2]),
        scene: text,
        projectName: maybe(text),
        outTradeNo: maybe(text),
      }),
      ({ me, body: { cid, type, scene, projectName, outTradeNo } }) => {
        // Machines keep the user's id as text, streams as a number, hence the `String`.
        found(
          computers.find((one) => one.cid === cid && one.userId === String(me.id)),
          '云电脑',
        )
        // What goes on after a stop is the same use.
        if (streams.find((one) => one.cid === cid)) return
        const isPaid = type === 1 && outTradeNo && isPaidUse(me.id, outTradeNo)
        // With an order number a use is never free: if that number is unknown or spent, the wallet
        // pays and the free uses stay as they are.
        const isFree = type === 1 && !outTradeNo && freeUsesLeft(me.id) > 0
        // A paid use must keep the payment's number, as that is how `isPaidUse` finds it spent.
        streams.add({
          cid,
          type,
          scene,
          projectName: projectName ?? '',
          userId: me.id,
          startTime: Date.now(),
          outTradeNo: isPaid ? outTradeNo : `YUN${Date.now()}`,
          paidBy: isPaid ? 'phone' : isFree ? 'nobody' : 'wallet',
        })
      },
    ),
    post('/api/front/seahorse/getSettlementInfo', v.object({ cid: filled }), ({ me, body }): SessionBill => {
      settle(world, me.id)
      const stream = found(
        streams.find(({ userId, cid }) => userId === me.id && cid === body.cid),
        '云电脑',
      )
      // Compared with `undefined` because a free use costs 0 and is settled all the same.
      if (stream.costMoney === undefined) throw new Refusal('正在结算', 198)
      return { uesTime: `${minutesOf(stream)}分钟`, costMoney: stream.costMoney }
    }),
    get('/api/front/seahorse/costRecordPage', (call) => {
      settle(world, call.me.id)
      const rows = streams.where(({ userId, endTime }) => userId === call.me.id && endTime !== undefined)
      return call.page(rows.toReversed(), (stream) => ({ ...stream, playMinutes: minutesOf(stream) }))
    }),

    get('/api/front/seahorse/getDiskSizeAndValidityPeriod', ({ me }) => {
      const disk = disks.get(me.id)
      return {
        diskSize: disk ? `${disk.gigabytes}G` : '',
        diskValidityPeriod: disk ? timeInChina(new Date(disk.until)) : '',
      }
    }),
    post('/api/front/seahorse/countDiskMoney', purchase, ({ me, body }) => price(me.id, body).money),
    post('/api/front/seahorse/expansionDisk', purchase, ({ me, body }) => {
      const { gigabytes, money } = price(me.id, body)
      const disk = disks.get(me.id)
      // No size was given and there is no disk to extend.
      if (!gigabytes) throw new Refusal('请选择云硬盘容量', 198)
      // The same size is allowed and just adds time.
      if (disk && gigabytes < disk.gigabytes) throw new Refusal('云硬盘容量不能减小', 198)
      // Comes after the checks and before the disk changes, so a refused request costs nothing and
      // an unpaid one changes nothing.
      if (!spend(me.id, money, `DISK${Date.now()}`)) throw new Refusal('余额不足，请充值', 198)
      // What is left of the old disk's time goes on with the new size.
      const left = disk ? Math.max(0, disk.until - Date.now()) * (disk.gigabytes / gigabytes) : 0
      disks.add({ id: me.id, gigabytes, until: Date.now() + left + body.buyTime * day })
    }),
  ]
}
