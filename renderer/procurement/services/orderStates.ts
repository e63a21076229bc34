import type { ShareRecord, ShareStatus } from '#contract/records/share'

export const linkStates: Record<ShareStatus, string> = { 1: '生效中', 2: '已失效', 3: '审核中' }

const paidStates = ['待发货', '待收货', '待评价', '已完成']

/** How far the order of a link has come. A refund counts for more than the delivery. */
export function orderStateOf({ storeOrder: order }: Pick<ShareRecord, 'storeOrder'>) {
  if (!order) return '暂无'
  const { paid, status, refundStatus } = order
  if (!paid) return status === 0 && refundStatus === 0 ? '未付款' : '暂无'
  if (refundStatus === 0) return paidStates[status] ?? '暂无'
  return refundStatus === 2 ? '已退款' : '退款中'
}
