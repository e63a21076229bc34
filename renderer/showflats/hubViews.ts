import type { InjectionKey } from 'vue'
import type { Role } from '#contract/records/account'

/** The last one has no tab: what is shown leads to it. */
export type HubView = 'own' | 'market' | 'reviews' | 'orders'

/** Leads from what is shown to a view. */
export const openHubView: InjectionKey<(view: HubView) => unknown> = Symbol('views among the show flats')

interface Organisation {
  /** It looks after designers, whose show flats it reviews. */
  reviews: boolean
  hasDistricts: boolean
}

/** What a user finds among the show flats of estates, and what of it comes first. */
export function hubViews(
  { role, orgTypeCode }: Pick<Role, 'role' | 'orgTypeCode'>,
  { reviews, hasDistricts }: Organisation,
): { views: HubView[]; first: HubView } {
  const buys = orgTypeCode === 'PROCURE_STORE'
  const supplies = orgTypeCode === 'SUPPLIER_STORE'
  const designs = orgTypeCode === 'DESIGNER_STORE' && (role === 'DESIGNER' || role === 'CLOUD_ASSI')

  const views = new Set<HubView>()
  if (reviews) views.add('reviews').add('market')
  if (supplies) views.add('market')
  if (!reviews && hasDistricts && designs) views.add('own').add('market')
  if (!reviews && hasDistricts && buys) views.add('market')
  return { views: [...views], first: supplies || buys ? 'market' : reviews ? 'reviews' : 'own' }
}
