import { answerOf } from '@/core/answers'
import type { PageWish } from '@/core/lists/question'
import { freshFor, queryClient } from '@/core/queryClient'
import { findDistrictHouseIds, findSampleRoomList } from '@/services/modeRoomApi'

/** What the market lists; what is empty or left out asks for any. */
export interface ShowFlatFilter {
  code?: string
  /** 1 bare, 2 finished. */
  decorationStandard?: 1 | 2 | ''
  /** First and last day of handing over, joined by a comma. */
  dateLimit?: string
  /** Show flats of this organisation. */
  orgId?: number | ''
  /** Show flats of the estates in this district. */
  districtId?: number | ''
}

const any = {
  code: '',
  provinceCode: '',
  cityCode: '',
  areaCode: '',
  decorationStandard: '',
  dateLimit: '',
  orgId: '',
}

export async function flatsOnMarket({ districtId, ...filter }: ShowFlatFilter & PageWish) {
  if (!districtId) return findSampleRoomList({ ...any, ...filter })
  const estates = await queryClient.fetchQuery({
    ...answerOf(findDistrictHouseIds, { districtId }),
    staleTime: freshFor(60_000),
  })
  // Without estates there are no show flats; the service would take an empty list for any.
  if (!estates?.length) return { data: { list: [], total: 0 } }
  return findSampleRoomList({ ...any, ...filter, districtId, houseIds: estates.join() })
}
