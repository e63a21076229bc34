/*
 * Derives what the order screens show from an order's record: the masked consignee, the progress,
 * the refund, the delivery and the sums. Each function reads only the order it is given, and those
 * that return facts list them in the order of display, leaving out optional rows that have nothing
 * to tell.
 */
import type { GoodsOrder } from '#contract/records/order'
import { formatDateTime } from '@/core/values/format'

/** A label and what stands at the right of its row. */
export type Fact = [label: string, text?: string | number]

/** Some moments of an order haven't come. */
export const timeOf = (moment: string | null | undefined) => (moment ? formatDateTime(moment) : '')

/**
 * 欧阳娜 becomes 欧**. An empty name would give a count of -1, on which `repeat` throws, hence the
 * lower bound of 0.
 */
const hideName = (name = '') => name.slice(0, 1) + '*'.repeat(Math.max(0, name.length - 1))
/** Also hides where exactly somebody lives. */
const hidePhone = (text = '') => text && `${text.slice(0, -4)}****`

export const consignee = ({ realName, userPhone, userAddress }: GoodsOrder) => ({
  name: hideName(realName),
  phone: hidePhone(userPhone),
  address: hidePhone(userAddress),
})

interface Step {
  label: string
  /** The order is here. */
  current: boolean
  /** The line that leads here, the dot, and the ring around it. */
  reached: boolean
  filled: boolean
  ringed: boolean
}

/**
 * A step is reached once `status` is at least its number. Payment is no part of that count, so
 * `paid` alone decides the first step and also governs whether the second is current. Orders that
 * aren't delivered have no step 1: theirs go from 待核销 to 待评价.
 */
export function stepsOf({ paid, status, shippingType }: GoodsOrder): Step[] {
  const isDelivered = shippingType === 1
  const step = (label: string, at: number): Step => ({
    label,
    current: status === at,
    reached: status >= at,
    filled: status >= at,
    ringed: status === at,
  })
  return [
    { label: '待付款', current: !paid, reached: false, filled: paid, ringed: !paid },
    { ...step(isDelivered ? '待发货' : '待核销', 0), current: paid && status === 0, reached: paid },
    ...(isDelivered ? [step('待收货', 1)] : []),
    step('待评价', 2),
    step('已完成', 3),
  ]
}

/**
 * Expects an order with a refund: any status but 1 and 2, also 0, ends in the text of a refusal.
 */
export function refundOf({ refundStatus, refundReason }: GoodsOrder) {
  if (refundStatus === 1)
    return {
      title: '商家审核中',
      text: '您已成功发起退款申请，请耐心等待商家处理；退款前请与商家协商一致，有助于更好的处理售后问题',
    }
  if (refundStatus === 2)
    return { title: '商家已退款', text: '退款已成功受理，如商家已寄出好物请尽快退回；感谢您的支持' }
  return { title: '商家拒绝退款', text: `拒绝原因：${refundReason ?? ''}` }
}

export function refundFacts(order: GoodsOrder): Fact[] {
  const { realName, userPhone, userAddress, refundReasonWap, refundReasonWapExplain } = order
  const facts: Fact[] = [
    ['收货人：', realName],
    ['联系电话：', userPhone],
    ['收货地址：', userAddress],
  ]
  if (refundReasonWap) facts.push(['退款原因：', refundReasonWap])
  if (refundReasonWapExplain) facts.push(['退款说明：', refundReasonWapExplain])
  return facts
}

/**
 * `deliveryId` holds a parcel number for "express", but the phone number of whoever brings the
 * goods for "send".
 */
export function deliveryFacts({ status, deliveryType, deliveryName = '', deliveryId = '' }: GoodsOrder): Fact[] {
  if (status <= 0) return []
  if (deliveryType === 'express')
    return [
      ['配送方式：', '发货'],
      ['快递公司：', deliveryName],
      ['快递号：', deliveryId],
    ]
  if (deliveryType === 'send')
    return [
      ['配送方式：', '送货'],
      ['配送人姓名：', deliveryName],
      ['联系电话：', deliveryId],
    ]
  return deliveryType === 'fictitious' ? [['虚拟发货：', '已发货，请注意查收']] : []
}

/**
 * The coupon's id and the points used decide whether a deduction is shown, not its sum; a missing
 * sum then reads 0.
 */
export function amounts(order: GoodsOrder): Fact[] {
  const { proTotalPrice, payPostage = 0, couponId, couponPrice, useIntegral = 0, deductionPrice } = order
  const facts: Fact[] = [['总价：', `￥${proTotalPrice ?? '-'}`]]
  if (payPostage > 0) facts.push(['运费：', `￥${payPostage}`])
  if (couponId) facts.push(['优惠券抵扣：', `-￥${couponPrice ?? 0}`])
  if (useIntegral > 0) facts.push(['积分抵扣：', `-￥${deductionPrice ?? 0}`])
  return facts
}
