import type { Id } from '@/core/operation'

/** Which demand is shown, and whether that is in a drawer. */
export interface DemandIds {
  parentDemandId: Id
  childDemandId: Id
  small?: boolean
}
