import type { ConsultedOrder } from '#contract/records/chat'

const states: Record<number, string> = { 1: '待收货', 2: '已收货', 3: '已完成' }
const refunds = ['未退款', '申请中', '已退款', '退款中']

/** Whatever isn't on its way or has arrived tells how far its refund is. */
export const orderState = ({ status, refundStatus }: Pick<ConsultedOrder, 'status' | 'refundStatus'>) =>
  states[status] ?? refunds[refundStatus] ?? ''
