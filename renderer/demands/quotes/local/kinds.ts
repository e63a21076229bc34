import { isTest } from '#contract/endpoints'

/** Nearby one asks for products, and for two services that are quoted under a brand of their own. */
export interface LocalKind {
  isService: boolean
  brand?: string
  /** The store's category for it. */
  cateId: number | string
}

const services: Record<string, LocalKind> = {
  LOCAL_DESIGNE: { isService: true, brand: '设计服务', cateId: 1684 },
  LOCAL_SHIGONG: { isService: true, brand: '施工服务', cateId: 1685 },
}
const product: LocalKind = { isService: false, cateId: '1686' }

export function kindOf(category = ''): LocalKind {
  const kind = services[category] ?? product
  return isTest(window.desktop.endpoints.is_test) ? { ...kind, cateId: 1627 } : kind
}
