import * as v from 'valibot'
import type { SessionBill } from '#contract/records/cloud'
import { found, Refusal } from '../../http/answers'
import { get, post } from '../../http/routes'
import { filled, maybe, none, number, text } from '../../http/shapes'
import { timeText } from '../../times'
import type { World } from '../../world'
import { balanceOf, book } from '../finance/balance'

const hourMoney = 1.2
const timeMoney = 9.9
const freeUses = 3
const perGigabyteAndDay = 0.02
const day = 86_400_000

const amount = v.pipe(number, v.minValue(1))
const purchase = v.object({ diskSize: none(amount), buyTime: amount })

/** Rented cloud computers: tariff, the user's disk, and the bill of each session. */
export default function cloudPc(world: World) {
  const { streams, disks } = world
  const spend = (userId: number, number: number, linkId: string) =>
    book(world, userId, { type: 'pay_order', transactionType: 3, number, linkId })
  const price = (userId: number, { diskSize, buyTime }: v.InferOutput<typeof purchase>) => {
    const gigabytes = diskSize ?? disks.get(userId)?.gigabytes ?? 0
    return { gigabytes, money: Math.round(gigabytes * buyTime * perGigabyteAndDay * 100) / 100 }
  }

  return [
    get('/api/front/seahorse/findUserPayTime', ({ me }) => {
      const used = streams.where(({ userId, type }) => userId === me.id && type === 1).length
      const playTime = Math.floor((balanceOf(world, me.id) / hourMoney) * 3600)
      return { hourMoney, timeMoney, times: Math.max(0, freeUses - used), playTime, interfaceId: '' }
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
      ({ me, body }) => {
        const outTradeNo = body.outTradeNo || `YUN${Date.now()}`
        streams.add({ ...body, projectName: body.projectName ?? '', outTradeNo, userId: me.id, startTime: Date.now() })
      },
    ),
    // A page asks for the bill once the session has ended; making it takes until the next question.
    post('/api/front/seahorse/getSettlementInfo', v.object({ cid: filled }), ({ me, body }): SessionBill => {
      const stream = found(
        streams.find(({ userId, cid }) => userId === me.id && cid === body.cid),
        '云电脑',
      )
      if (stream.endTime === undefined) {
        streams.change(stream, { endTime: Date.now() })
        throw new Refusal('正在结算', 198)
      }
      const minutes = Math.ceil((stream.endTime - stream.startTime) / 60_000)
      const costMoney = stream.costMoney ?? Math.round((minutes / 60) * hourMoney * 100) / 100
      if (stream.costMoney === undefined) {
        streams.change(stream, { costMoney })
        spend(me.id, Math.min(costMoney, balanceOf(world, me.id)), stream.outTradeNo)
      }
      return { uesTime: `${minutes}分钟`, costMoney }
    }),
    get('/api/front/seahorse/costRecordPage', (call) => {
      const rows = streams.where(({ userId, endTime }) => userId === call.me.id && endTime !== undefined)
      return call.page(rows.toReversed(), (stream) => ({
        ...stream,
        playMinutes: Math.ceil(((stream.endTime ?? 0) - stream.startTime) / 60_000),
      }))
    }),

    get('/api/front/seahorse/getDiskSizeAndValidityPeriod', ({ me }) => {
      const disk = disks.get(me.id)
      return {
        diskSize: disk ? `${disk.gigabytes}G` : '',
        diskValidityPeriod: disk ? timeText(new Date(disk.until)) : '',
      }
    }),
    post('/api/front/seahorse/countDiskMoney', purchase, ({ me, body }) => price(me.id, body).money),
    post('/api/front/seahorse/expansionDisk', purchase, ({ me, body }) => {
      const { gigabytes, money } = price(me.id, body)
      if (!gigabytes) throw new Refusal('请选择云硬盘容量', 198)
      if (!spend(me.id, money, `DISK${Date.now()}`)) throw new Refusal('余额不足，请充值', 198)
      // What is left of the old disk's time goes on with the new size.
      const disk = disks.get(me.id)
      const left = disk ? Math.max(0, disk.until - Date.now()) * (disk.gigabytes / gigabytes) : 0
      disks.add({ id: me.id, gigabytes, until: Date.now() + left + body.buyTime * day })
    }),
  ]
}
