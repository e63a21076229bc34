import type { SessionBill } from '#contract/records/cloud'
import { service } from '@/core/operation'

const front = service('homeUrl', 'login')

export const findUserPayTime = front.get<unknown, []>('/api/front/seahorse/findUserPayTime')
/** From here on a cloud stream is billed. */
export const seahorseStart = front.post('/api/front/seahorse/start')
export const costRecordPage = front.get('/api/front/seahorse/costRecordPage')

/** Orders play time; `codeUrl` is for the QR code. */
export const paymentPlayGame = front.post<unknown, []>('/api/front/pay/paymentPlayGame', {
  defaults: { payType: 'weixin', payChannel: 'weixinNATIVE' },
})
/** Tells whether play time has been paid. */
export const findPayRecord = front.post('/api/front/seahorse/findPayRecord')

export const getDiskSizeAndValidityPeriod = front.get<unknown, []>('/api/front/seahorse/getDiskSizeAndValidityPeriod')
/** Price of a cloud disk. */
export const countDiskMoney = front.post('/api/front/seahorse/countDiskMoney')
/** Buys a cloud disk. */
export const expansionDisk = front.post('/api/front/seahorse/expansionDisk')

/** Bill of a finished stream. It takes a moment to appear. */
export const getSettlementInfo = front.post<SessionBill>('/api/front/seahorse/getSettlementInfo')

export { getDictItems } from './dictApi'
