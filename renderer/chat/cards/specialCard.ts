import type { SpecialCard } from '#contract/records/chat'

/** What the card is about. It was written elsewhere: what can't be read counts as nothing. */
export function extraOf(content: object): { productId?: number; orderId?: string } {
  try {
    const extra: unknown = JSON.parse((content as SpecialCard).extra)
    return typeof extra === 'object' && extra ? extra : {}
  } catch {
    return {}
  }
}
