import type { ChildDemand } from '#contract/records/demand'
import type { QuoteLogistics } from '#contract/records/quote'

const sides: Record<number, string> = { 1: 'B端服务', 2: 'C端服务' }

/** Who receives a scene service. */
export const receiverOf = ({
  serviceType = 0,
  deliveryAccountPhone,
  deliveryAccountRealName,
}: Partial<ChildDemand> = {}) => [sides[serviceType], deliveryAccountPhone, deliveryAccountRealName].join('-')

/** Each missing size counts as 0. */
export const sizeOf = ({ length, width, height }: QuoteLogistics = {}) =>
  `${length || 0}mm*${width || 0}mm*${height || 0}mm`
