// Front API: time, disk and bills of rented cloud PCs.
import type {
  CloudDisk,
  CostRecord,
  DiskPurchase,
  PayTime,
  PlayOrder,
  SessionBill,
  StreamStart,
} from '#contract/records/cloud'
import type { Rows } from '#contract/records/rows'
import { front } from './platform'

/** What renting costs this user, and how much of it is paid. */
export const findUserPayTime = front.get<PayTime, []>('/api/front/seahorse/findUserPayTime')
/** From here on a cloud stream is billed. */
export const seahorseStart = front.post<unknown, [StreamStart]>('/api/front/seahorse/start')
export const costRecordPage = front.get<Rows<CostRecord>>('/api/front/seahorse/costRecordPage')

/** Orders play time; `codeUrl` is for the QR code. */
export const paymentPlayGame = front.find<PlayOrder, []>('/api/front/pay/paymentPlayGame', {
  defaults: { payType: 'weixin', payChannel: 'weixinNATIVE' },
})
/** Tells whether play time has been paid. It is asked every few seconds, on any page: nobody is told of a failure. */
export const findPayRecord = front.find<object, [{ outTradeNo: string }]>('/api/front/seahorse/findPayRecord', {
  isNoError: true,
  showAllResponse: true,
})

export const getDiskSizeAndValidityPeriod = front.get<CloudDisk, []>('/api/front/seahorse/getDiskSizeAndValidityPeriod')
/** Price of a cloud disk. */
export const countDiskMoney = front.find<number, [DiskPurchase]>('/api/front/seahorse/countDiskMoney')
/** Buys a cloud disk. Whoever pays looks whether a payment without an answer was made. */
export const expansionDisk = front.post<unknown, [DiskPurchase]>('/api/front/seahorse/expansionDisk', {
  isNoError: true,
})

/** Bill of a finished stream. It takes a moment to appear. */
export const getSettlementInfo = front.find<SessionBill>('/api/front/seahorse/getSettlementInfo')

export { getDictItems } from './dictApi'
